using System.Text;
using System.Xml.Linq;
using Engine;

namespace ContentBuilder;

/// <summary>A file that people write, below the content folder.</summary>
/// <param name="Root">The content folder on disk.</param>
/// <param name="Path">The path below it, "lua/Main.lua".</param>
/// <param name="Stamp">Changes with the file.</param>
public sealed record SourceFile(string Root, string Path, string Stamp)
{
    /// <summary>The file's name without extension.</summary>
    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    public string Extension => System.IO.Path.GetExtension(Path);

    /// <summary>The folder below the content folder, "resources/config".</summary>
    public string Folder => System.IO.Path.GetDirectoryName(Path)!;

    /// <summary>The folder right below the content folder; it decides which importer takes the file.</summary>
    public string TopFolder => Path.Contains('/') ? Path[..Path.IndexOf('/')] : "";

    /// <summary>The path as messages give it.</summary>
    public string Place => $"{System.IO.Path.GetFileName(Root)}/{Path}";

    public byte[] Read() => File.ReadAllBytes($"{Root}/{Path}");

    public DataNode ReadData() => DataNode.Parse(Place, Read());

    public XElement ReadXml() => XmlWithLocations.Parse(Place, Encoding.UTF8.GetString(Read()));

    /// <summary>All files below a content folder, in the order of their paths.</summary>
    public static SourceFile[] ReadAll(string root)
    {
        var visible = new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.Hidden };
        return [.. new DirectoryInfo(root).EnumerateFiles("*", visible).Select(ToSource).OrderBy(f => f.Path, StringComparer.Ordinal)];

        SourceFile ToSource(FileInfo file)
        {
            var path = System.IO.Path.GetRelativePath(root, file.FullName).Replace('\\', '/');
            return new SourceFile(root, path, $"{file.Length} {file.LastWriteTimeUtc.Ticks}");
        }
    }
}
