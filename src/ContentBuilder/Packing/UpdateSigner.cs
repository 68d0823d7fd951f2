using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Engine;
using GameHost;
using ResManager;

namespace ContentBuilder;

/// <summary>
/// Signs the resources that the game accepts from its update servers. The key is created on first use and stored in the output folder,
/// outside the repository. Keep it when you publish a game: installed games reject updates that were signed with another key.
/// </summary>
public sealed class UpdateSigner(string folder)
{
    private const string FileName = "update-key.pem";

    private readonly Lazy<ECDsa> key = new(() => ReadOrMake(KeyFileIn(folder)));

    /// <summary>Time of the latest signature in the output folder. New signatures never get an earlier one.</summary>
    private readonly Lazy<long> newestSignature = new(() => Directory.GetFiles(folder, "*info.json", SearchOption.AllDirectories)
        .Select(SignedAt).DefaultIfEmpty().Max());

    /// <summary>The public key in Base64, with which the game verifies the signatures of updates.</summary>
    public string PublicKey => Convert.ToBase64String(key.Value.ExportSubjectPublicKeyInfo());

    /// <summary>Returns the path of the key in an output folder.</summary>
    public static string KeyFileIn(string folder) => Path.Combine(folder, FileName);

    /// <summary>
    /// Writes the hash and the size of an asset list into a version record, and signs the record,
    /// which will be saved as <paramref name="fileName"/>.
    /// </summary>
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
            return 0; // An interrupted build left the file incomplete.
        }
    }

    private static ECDsa ReadOrMake(string file)
    {
        var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        if (File.Exists(file))
            return Import(key, file);
        AtomicFileWriter.Write(file, Encoding.ASCII.GetBytes(key.ExportPkcs8PrivateKeyPem()));
        File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        return key;
    }

    private static ECDsa Import(ECDsa key, string file)
    {
        try
        {
            key.ImportFromPem(File.ReadAllText(file));
            return key;
        }
        catch (Exception exception) when (exception is ArgumentException or CryptographicException)
        {
            throw new InvalidContentException([$"{file}: this is not a key that the builder has created. Put back your copy of it."]);
        }
    }
}
