/*
 * Runs a local server on a temporary folder and fills that folder with updates made up by a test.
 * Publish writes the files, then a list with their sizes and hashes, then a version record with
 * the hash of that list, signed if a key is given. Tests can alter the entries while they are
 * made, or overwrite files afterwards with Write to break the chain.
 */
using System.Security.Cryptography;
using System.Text;
using GameHost;
using LocalServer;
using ResManager;

/// <summary>An update server whose files come from the test.</summary>
internal sealed class UpdateServer : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly LocalServerHost host;

    public UpdateServer() => host = new LocalServerHost(folder, folder);

    public string Url => host.AccountUrl + "update/";

    public byte[] Read(string name) => File.ReadAllBytes($"{folder}/{name}");

    public void Write(string name, ReadOnlySpan<byte> content)
    {
        var path = $"{folder}/{name}";
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, content);
    }

    /// <summary>Offers files, each of which contains its own name and <paramref name="edition"/>.</summary>
    public void Publish(
        string[] names, Action<AssetInfo>? change = null, Action<AppInfo>? changeVersion = null, string edition = "", ECDsa? key = null,
        string language = "")
    {
        var list = new AssetTotalInfo();
        // For "eng" the list becomes LanguageRes/eng/eng_lang_assetinfo.json and the record
        // LanguageRes/eng/eng_langinfo.json; without a language both lie at the top.
        var (location, prefix) = language.Length > 0 ? ($"LanguageRes/{language}/", $"{language}_lang_") : ("", "");
        foreach (var name in names)
        {
            var content = Encoding.UTF8.GetBytes(name + edition);
            var file = new AssetInfo { bundleName = name, fileSize = content.Length, hash = AssetInfo.HashOf(content) };
            // Runs after size and hash are set, so a test can replace the true values.
            change?.Invoke(file);
            list.ListFor(name).Add(file);
            // A name with ".." is listed but not written, as it could lead out of the temporary
            // folder.
            if (!name.Contains(".."))
                Write(location + name, content);
        }
        var bytes = RecordJsonSerializer.WriteUtf8(list);
        var version = new AppInfo { appVersion = "1.0.0", assetTotalHash = AssetInfo.HashOf(bytes), assetFileSize = bytes.Length };
        // Must come before signing, or the signature would not cover the change.
        changeVersion?.Invoke(version);
        var record = language.Length > 0 ? $"{language}_langinfo.json" : "appinfo.json";
        if (key is not null)
            UpdateSignatureVerifier.Sign(version, record, key);
        Write($"{location}{prefix}assetinfo.json", bytes);
        Write(location + record, RecordJsonSerializer.WriteUtf8(version));
    }

    public void Dispose()
    {
        // The host is stopped first, so it no longer serves the folder while that is deleted.
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
