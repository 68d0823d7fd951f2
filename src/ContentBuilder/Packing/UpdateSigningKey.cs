using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Engine;
using GameHost;
using ResManager;

namespace ContentBuilder;

/// <summary>
/// Signs the resources that the game accepts from its update servers. The key is made on first use and kept beside the results, out
/// of the repository. Whoever publishes a game keeps it too: installed games accept no updates that are signed with another one.
/// </summary>
public sealed class UpdateSigningKey(string folder)
{
    private const string FileName = "update-key.pem";

    private readonly Lazy<ECDsa> key = new(() => ReadOrMake(Path.Combine(folder, FileName)));

    /// <summary>When the newest record among the results was signed.</summary>
    private readonly Lazy<long> newestSignature = new(() => Directory.GetFiles(folder, "*info.json", SearchOption.AllDirectories)
        .Select(SignedAt).DefaultIfEmpty().Max());

    /// <summary>What the game has to know in order to check a signature.</summary>
    public string PublicPart => Convert.ToBase64String(key.Value.ExportSubjectPublicKeyInfo());

    /// <summary>Makes a version record, which will have this file name, stand for an asset list.</summary>
    public void Sign(AppInfo update, string fileName, byte[] list)
    {
        (update.assetTotalHash, update.assetFileSize) = (AssetInfo.HashOf(list), list.Length);
        UpdateSignatureVerifier.Sign(update, fileName, key.Value, notBefore: newestSignature.Value);
    }

    private static long SignedAt(string file)
    {
        try
        {
            return RecordJsonSerializer.Read<AppInfo>(File.ReadAllBytes(file)).signedAt;
        }
        catch (JsonException)
        {
            return 0; // A build was cut off while it wrote this.
        }
    }

    private static ECDsa ReadOrMake(string file)
    {
        var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        if (File.Exists(file))
        {
            key.ImportFromPem(File.ReadAllText(file));
            return key;
        }
        AtomicFile.Write(file, Encoding.ASCII.GetBytes(key.ExportPkcs8PrivateKeyPem()));
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        return key;
    }
}
