using System.Reflection;
using System.Text;
using System.Text.Json;
using Engine;

namespace ContentBuilder;

/// <summary>What the last build was made from, kept beside its results.</summary>
/// <param name="Stamp">Stands for all sources.</param>
/// <param name="Products">The stamp of each product by its path.</param>
internal sealed record BuildState(string Stamp, Dictionary<string, string> Products)
{
    private const string FileName = "state.json";

    private static readonly string Builder = typeof(BuildState).Assembly.GetCustomAttribute<AssemblyMetadataAttribute>()!.Value!;

    /// <summary>
    /// A text that changes with the sources, with the builder and with other programs that read them, given by a type of each.
    /// </summary>
    public static string StampOf(IEnumerable<SourceFile> sources, params Type[] programs)
    {
        var parts = sources.Select(s => $"{s.Path} {s.Stamp}").Concat(programs.Select(p => p.Module.ModuleVersionId.ToString()));
        return ResManager.AssetInfo.HashOf(Encoding.UTF8.GetBytes(string.Join('\n', parts.Append(Builder))));
    }

    public static BuildState Read(string folder)
    {
        var file = Path.Combine(folder, FileName);
        return File.Exists(file) ? JsonSerializer.Deserialize<BuildState>(File.ReadAllBytes(file))! : new BuildState("", []);
    }

    public void Write(string folder) => AtomicFile.Write(Path.Combine(folder, FileName), JsonSerializer.SerializeToUtf8Bytes(this));
}
