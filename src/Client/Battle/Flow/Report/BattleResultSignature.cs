using System.Globalization;
using Engine;

namespace GameHost;

/// <summary>Signature of a battle's result, which the server computes again to check it.</summary>
public static class BattleResultSignature
{
    /// <summary>Returns a number that varies with the time of day. It is used as the salt in <see cref="Sign"/>.</summary>
    public static int Salt(DateTime now) => (now.Second + now.Millisecond) * Math.Max(1, now.Minute) * Math.Max(1, now.Hour);

    /// <summary>
    /// Returns the signature by which the server verifies a battle's result: an MD5 hash of the first four numbers and the key. It is empty
    /// when the concatenated digits of the four numbers do not fit into 64 bits.
    /// </summary>
    public static string Sign(int salt, int winner, int serverRandom, int roleId, long key)
    {
        var digits = string.Create(CultureInfo.InvariantCulture, $"{salt}{winner}{serverRandom}{roleId}");
        if (long.TryParse(digits, CultureInfo.InvariantCulture, out var number))
            return Util.md5((number ^ key).ToString(CultureInfo.InvariantCulture));
        Log.Warning("The result of the battle cannot be signed: its numbers do not fit into 64 bits.");
        return "";
    }
}
