using GameHost;
using ResManager;

namespace ContentBuilder;

/// <summary>
/// Builds the language pack with the Chinese texts of the screens. It is not installed: players who choose the language download it from
/// the update server.
/// </summary>
internal static class LanguagePackBuilder
{
    /// <summary>Version of the language pack. Must not be the default of new records, which marks a language as never downloaded.</summary>
    private const string Version = "1.0.0";

    private static readonly string LanguageName = ResourceLoad.GetLanguageName(LanguageType.Zh_cn, out Suffix);
    private static readonly string Suffix;

    public static bool Includes(BuiltPackageFile file) => file.Name.StartsWith("lua/Text/") && file.Name.EndsWith($"_{LanguageName}.lua");

    /// <summary>
    /// Returns the files of the language pack: the given texts, a list of them, and the signed version record. Empty if there are no texts.
    /// </summary>
    public static IEnumerable<BuiltPackageFile> Make(IReadOnlyList<BuiltPackageFile> files, BuiltAssetIndex index, UpdateSigner signer)
    {
        if (files.Count == 0)
            return [];
        var list = RecordJsonSerializer.WriteUtf8(UpdateManifestWriter.CreateAssetList(files, index));
        var (record, recordFile) = (new AppInfo { appVersion = Version }, $"{Suffix}_{PathConst.LANG_INFO_FILE_NAME}");
        signer.Sign(record, recordFile, list);
        (string Name, byte[] Content)[] all =
        [
            .. files.Select(file => (file.Name, file.Content)),
            ($"{Suffix}_{PathConst.LANG_ASSET_INFO_FILE_NAME}", list),
            (recordFile, RecordJsonSerializer.WriteUtf8(record)),
        ];
        return all.Select(file =>
            new BuiltPackageFile(BuiltPackageFile.Resources, $"{PathConst.LANG_DIR_NAME}/{Suffix}/{file.Name}", file.Content)
            {
                IsInstalled = false,
            });
    }
}
