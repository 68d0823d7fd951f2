using System.Text;

namespace ContentBuilder;

/// <summary>Reads sources that say one thing per line and may use what stands in files of a library.</summary>
internal abstract class SourceLineReader(IReadOnlyList<SourceFile> library)
{
    /// <exception cref="Engine.DataFormatException">A line cannot be understood.</exception>
    protected void ReadFile(SourceFile file)
    {
        foreach (var line in SourceLine.ReadAll(file.Place, Encoding.UTF8.GetString(file.Read())))
        {
            ReadLine(line, line.Word("a word"));
            line.End();
        }
    }

    /// <summary>Reads all lines of the library's file that the line names.</summary>
    protected void Use(SourceLine line)
    {
        var name = line.Word("the name of a file");
        ReadFile(library.FirstOrDefault(f => f.Name == name) ?? throw line.Error($"there is no part file \"{name}\""));
    }

    /// <summary>Takes in a line that begins with the word <paramref name="start"/>.</summary>
    protected abstract void ReadLine(SourceLine line, string start);
}
