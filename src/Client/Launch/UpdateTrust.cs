using System.Security.Cryptography;
using System.Text;
using GameHost;

namespace ResManager;

/// <summary>
/// Tells the updates of the game's makers from others. They sign the version record, which holds the hash of the asset list, which
/// holds the hash of every file. A game that knows no key trusts only servers that prove who they are, and this machine.
/// </summary>
public static class UpdateTrust
{
    public static void Sign(AppInfo update, ECDsa key)
    {
        update.signedAt = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        update.signature = Convert.ToBase64String(key.SignData(SignedPart(update), HashAlgorithmName.SHA256));
    }

    /// <exception cref="InvalidDataException">The update must not be taken over.</exception>
    internal static void Check(AppInfo update, AppInfo installed, string url)
    {
        var key = InstanceManager.Url.GetUpdateKey();
        if (key.Length == 0 && new Uri(url) is { IsLoopback: false, Scheme: not "https" })
            throw new InvalidDataException($"{url} could be anybody's server.");
        if (key.Length == 0)
            return;
        if (!IsSigned(update, key))
            throw new InvalidDataException("The update is not signed by the makers of the game.");
        if (update.signedAt < installed.signedAt)
            throw new InvalidDataException("The update is older than what is installed.");
    }

    private static bool IsSigned(AppInfo update, string key)
    {
        using var publicKey = ECDsa.Create();
        publicKey.ImportSubjectPublicKeyInfo(Convert.FromBase64String(key), out _);
        var signature = new byte[256];
        return Convert.TryFromBase64String(update.signature, signature, out var length)
            && publicKey.VerifyData(SignedPart(update), signature.AsSpan(0, length), HashAlgorithmName.SHA256);
    }

    private static byte[] SignedPart(AppInfo update) => Encoding.UTF8.GetBytes($"{update.assetTotalHash} {update.signedAt}");
}
