using System.Security.Cryptography;
using System.Text.Json;
using GameHost;

namespace ResManager;

/// <summary>
/// Verifies that an update comes from the game's publisher, who signs the version record. The record has the hash of the asset list, which
/// has the hash of each file. A game without a public key accepts updates only over HTTPS or from this machine.
/// </summary>
public static class UpdateSignatureVerifier
{
    /// <summary>Signs an update by adding a signature and the signing time to its version record. Called by the content builder.</summary>
    /// <param name="recordName">File name of the version record. It distinguishes the game's own resources from
    /// those of each language.</param>
    /// <param name="notBefore">
    /// Signing time of the previous update. The new signing time is never earlier, even if the clock was ahead then.
    /// </param>
    public static void Sign(AppInfo update, string recordName, ECDsa key, long notBefore = 0)
    {
        update.signedAt = Math.Max(notBefore, DateTimeOffset.UtcNow.ToUnixTimeSeconds());
        update.signature = Convert.ToBase64String(key.SignData(SignedBytes(update, recordName), HashAlgorithmName.SHA256));
    }

    /// <summary>
    /// Returns why an update must not be installed, such as a wrong signature or an older version than the installed one; null if it can be
    /// installed. If the game's configuration has no public key, only the server's address is checked: it must use HTTPS or be on this
    /// machine.
    /// </summary>
    internal static string? FindRejectionReason(AppInfo update, string recordName, AppInfo installed, string url)
    {
        var key = InstanceManager.Url.GetUpdateKey();
        if (key.Length == 0)
        {
            var isTrusted = new Uri(url) is { IsLoopback: true } or { Scheme: "https" };
            return isTrusted ? null : $"{url} is not a trusted server: unsigned updates need HTTPS.";
        }
        if (!IsSigned(update, recordName, key))
            return "The update is not signed by the makers of the game.";
        var newest = ResourceLoad.ReadRecord<AppInfo>(NewestRecordPath(recordName));
        // Records signed with another key date from before the current package. Then only the package's own record counts.
        AppInfo?[] earlier = newest is null || IsSigned(newest, recordName, key)
            ? [installed, newest]
            : [ResourceLoad.ReadRecord<AppInfo>($"{ResourceLoad.GetPackageResPath()}/{recordName}")];
        return earlier.Any(record => record is not null && IsOlder(update, record)) ? "The update is older than what is installed." : null;
    }

    /// <summary>Stores the version record of an update that was accepted. From now on, older updates are rejected.</summary>
    internal static void RecordAccepted(AppInfo update, string recordName) => ResourceLoad.SaveJson(update, NewestRecordPath(recordName));

    /// <summary>
    /// Path of the stored version record of the newest update that was ever accepted. It is outside the update folder, whose files may get
    /// damaged or removed.
    /// </summary>
    private static string NewestRecordPath(string recordName) => $"{Util.DataPath}newest_{recordName}";

    /// <summary>
    /// Returns whether an update is older than another: by its version or, if the versions are the same, by its signing time. The version
    /// comes first because the publisher's clock may have been wrong. No update is older than an unsigned one.
    /// </summary>
    private static bool IsOlder(AppInfo update, AppInfo other) =>
        other.signedAt > 0
        && (ResourceLoad.VersionNumberOf(update), update.signedAt).CompareTo((ResourceLoad.VersionNumberOf(other), other.signedAt)) < 0;

    private static bool IsSigned(AppInfo update, string recordName, string key)
    {
        using var publicKey = ECDsa.Create();
        publicKey.ImportSubjectPublicKeyInfo(Convert.FromBase64String(key), out _);
        var signature = new byte[256];
        return Convert.TryFromBase64String(update.signature, signature, out var length)
            && publicKey.VerifyData(SignedBytes(update, recordName), signature.AsSpan(0, length), HashAlgorithmName.SHA256);
    }

    private static byte[] SignedBytes(AppInfo update, string recordName) =>
        JsonSerializer.SerializeToUtf8Bytes<object[]>([recordName, update.appVersion, update.assetTotalHash, update.signedAt]);
}
