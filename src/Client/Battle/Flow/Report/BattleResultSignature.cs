using System.Globalization;
using Engine;

namespace GameHost;

/// <summary>The signature under a battle's result, which the server works out again.</summary>
public static class BattleResultSignature
{
    public static int Salt(DateTime now) => (now.Second + now.Millisecond) * Math.Max(1, now.Minute) * Math.Max(1, now.Hour);

    /// <summary>Empty when the four numbers, written in a row, are no 64-bit number.</summary>
    public static string Sign(int salt, int winner, int serverRandom, int roleId, long key)
    {
        var digits = string.Create(CultureInfo.InvariantCulture, $"{salt}{winner}{serverRandom}{roleId}");
        if (long.TryParse(digits, CultureInfo.InvariantCulture, out var number))
            return Util.md5((number ^ key).ToString(CultureInfo.InvariantCulture));
        Log.Warning("The result of the battle cannot be signed: its numbers do not fit into 64 bits.");
        return "";
    }
}
