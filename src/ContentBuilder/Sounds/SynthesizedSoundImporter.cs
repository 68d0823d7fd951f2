namespace ContentBuilder;

/// <summary>
/// Sounds and music: "sounds/BGM/mainCityBGM.music" becomes the sound "Assets/resources/Audio/BGM/mainCityBGM.wav". The sounds of a folder
/// share a bundle, each piece of music has its own. Instruments are defined in ".part" files.
/// </summary>
internal sealed class SynthesizedSoundImporter : IContentImporter
{
    public IReadOnlyList<string> Folders => ["sounds"];

    public IEnumerable<BuildRule> PlanBuild(IReadOnlyList<SourceFile> files)
    {
        var library = files.Where(f => f.Extension == ".part").ToArray();
        return files
            .Where(f => f.Extension is ".sound" or ".music")
            .GroupBy(f => f.Extension == ".music" ? $"{f.Folder}/{f.Name}" : f.Folder)
            .Select(folder => AssetBundleWriter.PlanBundle(
                folder.Key, [.. library, .. folder], () => ErrorCollector.ConvertAll(folder, f => Make(f, library))));
    }

    private static (string Path, byte[] Content) Make(SourceFile file, SourceFile[] library) =>
        (Path.ChangeExtension($"Assets/resources/Audio/{file.Path["sounds/".Length..]}", ".wav"),
            TextToSoundSynthesizer.Make(file, library));
}
