/*
 * Launches one volley of _scount projectiles, by one of two calls depending on whether the flyer's
 * text yields any roll angle. Send parses that text once, then draws lanes from a list that
 * shrinks as it loops. All state is local to the call.
 */
using System.Globalization;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A commander's flyers: from the target point straight ahead, or, if they have angles of roll, from behind his line.</summary>
internal static class CommanderProjectileVolley
{
    public static void Send(CHero hero, SummonedObject flyer, BattleSkillInfo effect, Vector3 position)
    {
        var rolls = ReadAngles(flyer._localRotains);
        List<int> lanes = [.. Enumerable.Range(1, Math.Max(0, flyer._sRandomMax))];
        for (var i = 0; i < flyer._scount; i++)
        {
            // Without listed lanes the loop index is the lane: _sRandomMax 0 and _scount 3 give 0,
            // 1, 2.
            var lane = lanes.Count > 0 ? SpawnFlyers(lanes) : i;
            var sent = rolls.Count == 0
                ? CProjectile.Release(hero, flyer, flyer._summonedObjectMode, i, position)
                : CProjectile.CreateOneAggressor(hero, position, flyer, flyer._summonedObjectMode, lane, 2f * flyer._sRadius, effect);
            // Each projectile draws its own angle, so angles can repeat. A null result skips the
            // draw too.
            if (rolls.Count > 0)
                sent?.Owner.LocalRotation *= EulerRotation.FromEuler(new Vector3(1f, 1f, rolls[Util.Random(0, rolls.Count)]));
            sent?.Owner.LocalScale *= flyer.Size;
        }
    }

    /// <summary>
    /// Spawns nothing: draws a lane number and removes it, so none is drawn twice. The list must
    /// not be empty.
    /// </summary>
    private static int SpawnFlyers(List<int> lanes)
    {
        var slot = Util.Random(0, lanes.Count);
        var lane = lanes[slot];
        lanes.RemoveAt(slot);
        return lane;
    }

    /// <summary>"10&amp;20". What is no number is passed over.</summary>
    private static List<float> ReadAngles(string? text)
    {
        List<float> angles = [];
        // Null text leaves the list empty, which selects Release in Send.
        foreach (var piece in text?.Split('&') ?? [])
        {
            if (float.TryParse(piece, CultureInfo.InvariantCulture, out var angle))
                angles.Add(angle);
            else if (piece.Trim().IsResourceName())
                Log.Warning($"\"{piece}\" is no angle for a flyer, in \"{text}\".");
        }
        return angles;
    }
}
