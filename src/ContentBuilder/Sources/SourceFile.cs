using System.Text;
using System.Xml.Linq;
using Engine;

namespace ContentBuilder;

/// <summary>A file of the content folder.</summary>
/// <param name="Root">The content folder on disk.</param>
/// <param name="Path">The path relative to the content folder, such as "lua/Main.lua".</param>
/// <param name="Stamp">The size and modification time, which show whether the file has changed.</param>
public sealed record SourceFile(string Root, string Path, string Stamp)
{
    private static readonly UTF8Encoding StrictUtf8 = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    /// <summary>The file's name without extension.</summary>
    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    public string Extension => System.IO.Path.GetExtension(Path);

    /// <summary>The path of the folder relative to the content folder, such as "resources/config".</summary>
    public string Folder => System.IO.Path.GetDirectoryName(Path)!;

    /// <summary>
    /// The first folder of the path, such as "lua", which decides which importers receive the file. Empty for a file directly in the
    /// content folder.
    /// </summary>
    public string TopFolder => Path.Contains('/') ? Path[..Path.IndexOf('/')] : "";

    /// <summary>The path as error messages show it, such as "content/lua/Main.lua".</summary>
    public string DisplayPath => $"{System.IO.Path.GetFileName(Root)}/{Path}";

    /// <summary>Whether the file is one of the game's scripts, not a note next to them.</summary>
    public bool IsScript => TopFolder == "lua" && Extension == ".lua";

    /// <summary>Reads the file, without a byte order mark.</summary>
    public byte[] Read() => Utf8FileReader.Read($"{Root}/{Path}");

    public DataFileNode ReadData() => DataFileNode.Parse(DisplayPath, Read());

    /// <summary>Reads the file as UTF-8 text.</summary>
    /// <exception cref="DataFileFormatException">The file is not UTF-8.</exception>
    public string ReadText()
    {
        var bytes = Read();
        try
        {
            return StrictUtf8.GetString(bytes);
        }
        catch (DecoderFallbackException exception)
        {
            var line = bytes.AsSpan(0, Math.Max(exception.Index, 0)).Count((byte)'\n') + 1;
            throw new DataFileFormatException(DisplayPath, line, "the file must be saved as UTF-8");
        }
    }

    public XElement ReadXml() => XmlWithLocations.Parse(DisplayPath, ReadText());

    /// <summary>
    /// All files of a content folder, sorted by path. Leaves out hidden files, and copies that editors make: "Main.lua~" and "#Main.lua#".
    /// </summary>
    public static SourceFile[] ReadAll(string root)
    {
        var visible = new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.Hidden };
        var files = new DirectoryInfo(root).EnumerateFiles("*", visible).Where(file => file.Name is not ([.., '~'] or ['#', .., '#']));
        return [.. files.Select(ToSource).OrderBy(f => f.Path, StringComparer.Ordinal)];

        SourceFile ToSource(FileInfo file)
        {
            var path = System.IO.Path.GetRelativePath(root, file.FullName);
            return new SourceFile(root, path, $"{file.Length} {file.LastWriteTimeUtc.Ticks}");
        }
    }
}
