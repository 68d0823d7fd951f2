using System.Reflection;
using System.Text;
using System.Text.Json;
using Engine;

namespace ContentBuilder;

/// <summary>The hashes of the sources of the last build. Stored in its output folder.</summary>
/// <param name="Stamp">Hash of all sources, with the public key for updates.</param>
/// <param name="Products">The hash of each product's sources, by the product's name.</param>
internal sealed record BuildState(string Stamp, Dictionary<string, string> Products)
{
    private const string FileName = "state.json";

    private static readonly string Builder = typeof(BuildState).Assembly.GetCustomAttribute<AssemblyMetadataAttribute>()!.Value!;

    /// <summary>
    /// Returns a hash that changes with the sources, with the builder, and with the assemblies that read the results. Each assembly is
    /// given by one of its types.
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

    public void Write(string folder) => AtomicFileWriter.Write(Path.Combine(folder, FileName), JsonSerializer.SerializeToUtf8Bytes(this));
}
