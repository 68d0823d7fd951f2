using Engine;

namespace ContentBuilder;

/// <summary>
/// Packs each scene with all assets that it references, under the number that its file defines. Scenes are installed with the program, not
/// offered by update servers.
/// </summary>
internal static class ScenePackager
{
    public static IEnumerable<BuiltPackageFile> Pack(IEnumerable<SourceFile> sources, BuiltAssetIndex index)
    {
        var numbers = new Dictionary<int, string>();
        foreach (var source in sources)
        {
            var number = source.ReadData()["number"];
            if (!numbers.TryAdd(number.Integer, source.DisplayPath))
                throw number.Error($"the number {number.Integer} is already used by {numbers[number.Integer]}");
            yield return new BuiltPackageFile("scenes", $"{number.Integer}{AssetBundle.Extension}",
                AssetBundleWriter.Zip(index.Closure($"Assets/{source.Path}")));
        }
    }
}
