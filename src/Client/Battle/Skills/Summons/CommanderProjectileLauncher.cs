using System.Globalization;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Launches a commander's projectiles: ahead from the target point or, with roll angles, from behind the commander.</summary>
internal static class CommanderProjectileLauncher
{
    public static void Send(CHero hero, SummonedObject flyer, BattleSkillInfo effect, Vector3 position)
    {
        var rolls = ParseRollAngles(flyer._localRotains);
        List<int> lanes = [.. Enumerable.Range(1, Math.Max(0, flyer._sRandomMax))];
        for (var i = 0; i < flyer._scount; i++)
        {
            var lane = lanes.Count > 0 ? TakeRandomLane(lanes) : i;
            var sent = rolls.Count == 0
                ? CProjectile.Release(hero, flyer, flyer._summonedObjectMode, i, position)
                : CProjectile.CreateOneAggressor(hero, position, flyer, flyer._summonedObjectMode, lane, 2f * flyer._sRadius, effect);
            if (rolls.Count > 0)
                sent?.Owner.LocalRotation *= RotationMath.FromEuler(new Vector3(1f, 1f, rolls[Util.Random(0, rolls.Count)]));
            sent?.Owner.LocalScale *= flyer.Size;
        }
    }

    /// <summary>Removes a random lane from the list and returns it, so that each projectile of a volley flies in its own lane.</summary>
    private static int TakeRandomLane(List<int> lanes)
    {
        var slot = Util.Random(0, lanes.Count);
        var lane = lanes[slot];
        lanes.RemoveAt(slot);
        return lane;
    }

    /// <summary>
    /// Parses the angles by which projectiles can be rolled about their axis, in degrees and separated by ampersands. Logs and skips
    /// invalid items.
    /// </summary>
    private static List<float> ParseRollAngles(string? text)
    {
        List<float> angles = [];
        foreach (var piece in text?.Split('&') ?? [])
        {
            if (float.TryParse(piece, CultureInfo.InvariantCulture, out var angle))
                angles.Add(angle);
            else if (piece.Trim().IsResourceName())
                Log.Warning($"Ignored \"{piece}\" in the projectile angles \"{text}\": it is not a number.");
        }
        return angles;
    }
}
