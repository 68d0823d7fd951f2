namespace ContentBuilder;

/// <summary>Base class for readers of line-based text sources, which can include files of a library.</summary>
internal abstract class LineBasedSourceReader(IReadOnlyList<SourceFile> library)
{
    /// <exception cref="Engine.DataFileFormatException">A line is invalid.</exception>
    protected void ReadFile(SourceFile file)
    {
        foreach (var parser in SourceLineParser.ReadAll(file.DisplayPath, file.ReadText()))
        {
            ReadLine(parser, parser.Word("a word"));
            parser.ExpectEnd();
        }
    }

    /// <summary>Reads the name of a library file from the line, and then all lines of that file.</summary>
    protected void IncludeFile(SourceLineParser parser)
    {
        var name = parser.Word("the name of a file");
        ReadFile(library.FirstOrDefault(f => f.Name == name) ?? throw parser.Error($"there is no file \"{name}.part\""));
    }

    /// <summary>Processes one line of the file. Its first word has already been read from it.</summary>
    protected abstract void ReadLine(SourceLineParser parser, string firstWord);
}
