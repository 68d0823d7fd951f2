namespace ContentBuilder;

/// <summary>Base class for readers of line-based text sources, which can include files of a library.</summary>
internal abstract class SourceLineReader(IReadOnlyList<SourceFile> library)
{
    /// <exception cref="Engine.DataFormatException">A line is invalid.</exception>
    protected void ReadFile(SourceFile file)
    {
        foreach (var line in SourceLine.ReadAll(file.DisplayPath, file.ReadText()))
        {
            ReadLine(line, line.Word("a word"));
            line.ExpectEnd();
        }
    }

    /// <summary>Reads the name of a library file from the line, and then all lines of that file.</summary>
    protected void IncludeFile(SourceLine line)
    {
        var name = line.Word("the name of a file");
        ReadFile(library.FirstOrDefault(f => f.Name == name) ?? throw line.Error($"there is no file \"{name}.part\""));
    }

    /// <summary>Processes one line of the file. Its first word has already been read from it.</summary>
    protected abstract void ReadLine(SourceLine line, string firstWord);
}
