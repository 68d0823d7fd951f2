using GameHost;
using ResManager;

namespace ContentBuilder;

/// <summary>
/// The screens' Chinese texts are not in the package: the update server has them for the players who choose that language.
/// </summary>
internal static class LanguagePackBuilder
{
    /// <summary>Any but that of a new record, by which the game tells a language that it has never fetched.</summary>
    private const string Version = "1.0.0";

    private static readonly string Mark = ResourceLoad.GetLanguageName(LanguageType.Zh_cn, out Suffix);
    private static readonly string Suffix;

    public static bool Includes(PackageFile file) => file.Name.StartsWith("lua/Text/") && file.Name.EndsWith($"_{Mark}.lua");

    /// <summary>The files in the pack's folder, with their asset list and its signed record.</summary>
    public static IEnumerable<PackageFile> Make(IReadOnlyList<PackageFile> files, AssetLibrary library, UpdateSigningKey key)
    {
        if (files.Count == 0)
            return [];
        var list = RecordJsonSerializer.WriteUtf8(UpdateRecordWriter.List(files, library));
        var (record, recordFile) = (new AppInfo { appVersion = Version }, $"{Suffix}_{PathConst.LANG_INFO_FILE_NAME}");
        key.Sign(record, recordFile, list);
        (string Name, byte[] Content)[] all =
        [
            .. files.Select(file => (file.Name, file.Content)),
            ($"{Suffix}_{PathConst.LANG_ASSET_INFO_FILE_NAME}", list),
            (recordFile, RecordJsonSerializer.WriteUtf8(record)),
        ];
        return all.Select(file => new PackageFile(PackageFile.Resources, $"{PathConst.LANG_DIR_NAME}/{Suffix}/{file.Name}", file.Content)
        {
            IsInstalled = false,
        });
    }
}
