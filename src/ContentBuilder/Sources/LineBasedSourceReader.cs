namespace ContentBuilder;

/// <summary>Base class for readers of line-based text sources, which can include files of a library.</summary>
internal abstract class LineBasedSourceReader(IReadOnlyList<SourceFile> library)
{
    /// <summary>The file that is being read, and those that include it.</summary>
    private readonly Stack<SourceFile> open = new();

    /// <exception cref="Engine.DataFileFormatException">A line is invalid.</exception>
    protected void ReadFile(SourceFile file)
    {
        open.Push(file);
        foreach (var tokenizer in SourceLineTokenizer.ReadAll(file.DisplayPath, file.ReadText()))
        {
            ReadLine(tokenizer, tokenizer.Word("a word"));
            tokenizer.ExpectEnd();
        }
        open.Pop();
    }

    /// <summary>Reads the name of a library file from the line, and then all lines of that file.</summary>
    protected void IncludeFile(SourceLineTokenizer tokenizer)
    {
        var name = tokenizer.Word("the name of a file");
        var file = library.FirstOrDefault(f => f.Name == name) ?? throw tokenizer.Error($"there is no file \"{name}.part\"");
        if (open.Contains(file))
            throw tokenizer.Error($"\"{name}.part\" includes itself");
        ReadFile(file);
    }

    /// <summary>Processes one line of the file. Its first word has already been read from it.</summary>
    protected abstract void ReadLine(SourceLineTokenizer tokenizer, string firstWord);
}
