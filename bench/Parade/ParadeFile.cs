using System.Text;

namespace Bench;

/// <summary>Files of the parade that are built into the program.</summary>
internal static class ParadeFile
{
    public static string Read(string name)
    {
        using var stream = typeof(ParadeFile).Assembly.GetManifestResourceStream(name) ?? throw new FileNotFoundException(name);
        return new StreamReader(stream, Encoding.UTF8).ReadToEnd();
    }
}
