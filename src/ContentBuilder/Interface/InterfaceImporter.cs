using Engine;

namespace ContentBuilder;

/// <summary>
/// Screens: each folder of "ui" is a package and becomes the bundle "res/ui_…". The palette and the text styles beside the folders
/// are for all of them.
/// </summary>
internal sealed class InterfaceImporter : IImporter
{
    public IReadOnlyList<string> Areas => ["ui"];

    public IEnumerable<Product> Plan(IReadOnlyList<SourceFile> files)
    {
        if (files.Count == 0)
            yield break;
        var shared = files.Where(f => f.Folder == "ui").ToArray();
        var look = new Lazy<InterfaceLook>(() => new InterfaceLook(Shared("palette.css"), Shared("styles.xml")));
        var packages = files.Except(shared).GroupBy(f => f.Path.Split('/')[1]).Select(g => new InterfaceSource(g.Key, [.. g])).ToArray();
        foreach (var package in packages)
            yield return Bundles.Plan($"ui_{package.Folder}", [.. shared, .. package.Files], () => package.Build(look.Value));
        yield return Bundles.Plan("packagedata", files, () => [(PackageTable.Path, PackageTable.Make(packages, look.Value))]);

        SourceFile Shared(string name) => shared.FirstOrDefault(f => f.Path == $"ui/{name}")
            ?? throw new DataException($"content/ui/{name}", 1, "the file is missing");
    }
}
