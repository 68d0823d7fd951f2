using System.Security.Cryptography;
using System.Text.Json;
using GameHost;

namespace ResManager;

/// <summary>
/// Tells the updates of the game's makers from others. They sign the version record, which holds the hash of the asset list, which
/// holds the hash of every file. A game that knows no key trusts only servers that prove who they are, and this machine.
/// </summary>
public static class UpdateSignatureVerifier
{
    /// <param name="set">The name of the record's file. It tells the game's own resources from those of each language.</param>
    /// <param name="notBefore">When the record that it replaces was signed, maybe by a clock that was ahead.</param>
    public static void Sign(AppInfo update, string set, ECDsa key, long notBefore = 0)
    {
        update.signedAt = Math.Max(notBefore, DateTimeOffset.UtcNow.ToUnixTimeSeconds());
        update.signature = Convert.ToBase64String(key.SignData(SignedPart(update, set), HashAlgorithmName.SHA256));
    }

    /// <summary>Why the update must not be taken over; null when it may.</summary>
    internal static string? FindRejectionReason(AppInfo update, string set, AppInfo installed, string url)
    {
        var key = InstanceManager.Url.GetUpdateKey();
        if (key.Length == 0)
            return new Uri(url) is { IsLoopback: false, Scheme: not "https" } ? $"{url} could be anybody's server." : null;
        if (!IsSigned(update, set, key))
            return "The update is not signed by the makers of the game.";
        var newest = ResourceLoad.ReadRecord<AppInfo>(NewestRecordPath(set));
        // What was here before a package with another key came says nothing about this one's updates.
        AppInfo?[] earlier = newest is null || IsSigned(newest, set, key)
            ? [installed, newest]
            : [ResourceLoad.ReadRecord<AppInfo>($"{ResourceLoad.GetPackageResPath()}/{set}")];
        return earlier.Any(record => record is not null && IsOlder(update, record)) ? "The update is older than what is installed." : null;
    }

    /// <summary>From now on nothing older is taken over.</summary>
    internal static void RecordAccepted(AppInfo update, string set) => ResourceLoad.SaveJson(update, NewestRecordPath(set));

    /// <summary>Lies beside the update folder, in which the record may be damaged.</summary>
    private static string NewestRecordPath(string set) => $"{Util.DataPath}newest_{set}";

    /// <summary>
    /// The version comes first: the makers' clock may have been wrong. A record that nobody has signed stands for what was never here.
    /// </summary>
    private static bool IsOlder(AppInfo update, AppInfo than) =>
        than.signedAt > 0 && (ResourceLoad.VersionNumberOf(update), update.signedAt)
        .CompareTo((ResourceLoad.VersionNumberOf(than), than.signedAt)) < 0;

    private static bool IsSigned(AppInfo update, string set, string key)
    {
        using var publicKey = ECDsa.Create();
        publicKey.ImportSubjectPublicKeyInfo(Convert.FromBase64String(key), out _);
        var signature = new byte[256];
        return Convert.TryFromBase64String(update.signature, signature, out var length)
            && publicKey.VerifyData(SignedPart(update, set), signature.AsSpan(0, length), HashAlgorithmName.SHA256);
    }

    private static byte[] SignedPart(AppInfo update, string set) =>
        JsonSerializer.SerializeToUtf8Bytes<object[]>([set, update.appVersion, update.assetTotalHash, update.signedAt]);
}
