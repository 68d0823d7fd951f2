using Engine;

namespace ContentBuilder;

/// <summary>
/// Scenes are part of the program: each goes into the package with everything that it needs, under the number that it gives.
/// </summary>
internal static class ScenePackager
{
    public static IEnumerable<PackageFile> Pack(IEnumerable<SourceFile> sources, AssetLibrary library)
    {
        var numbers = new Dictionary<int, string>();
        foreach (var source in sources)
        {
            var number = source.ReadData()["number"];
            if (!numbers.TryAdd(number.Integer, source.Place))
                throw number.Error($"the number {number.Integer} belongs to {numbers[number.Integer]}");
            yield return new PackageFile("scenes", $"{number.Integer}{Bundle.Extension}",
                BundleWriter.Zip(library.Closure($"Assets/{source.Path}")));
        }
    }
}
