using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Determines where a summoned troop appears, from the soldier, commander or trap that summons it.</summary>
internal readonly record struct SummonedTroopPlacement(SceneObject Body, int Camp, float Height, CUnit? Soldier = null, bool IsTrap = false)
{
    /// <summary>
    /// Height at which a troop summoned by a commander appears. The commander's own height is not used, since a commander need not stand on
    /// the ground.
    /// </summary>
    private const float CommanderTroopHeight = 0.02f;

    /// <summary>Value of a summoned troop's <c>_layout</c>: the troop appears at the point given in its record.</summary>
    private const int AtFixedPoint = 0;

    /// <summary>
    /// Value of a summoned troop's <c>_layout</c>: the troop appears near its summoner. With all
    /// values except this and 0, it appears near the target or, if a trap summons it, near the trap.
    /// </summary>
    private const int NearSummoner = 1;

    public static SummonedTroopPlacement Of(CUnit soldier) => new(soldier.Owner, soldier.m_camp, soldier.Position.Y, soldier);

    public static SummonedTroopPlacement Of(CHero hero) => new(hero.Owner, hero.GetCamp(), CommanderTroopHeight);

    public static SummonedTroopPlacement Of(CAmbush trap) => new(trap.Owner, trap.ACamp, trap.Owner.Position.Y, IsTrap: true);

    public Vector3 SpawnPosition(SummonedObject troop, Vector3 target)
    {
        if (troop._selectType != (int)SelectType.Auto)
            return target;
        if (troop._layout == AtFixedPoint)
            return new Vector3(troop._targetPosX, Height, troop._targetPosY);
        var from = troop._layout == NearSummoner || IsTrap ? Body.Position with { Y = Height } : target;
        return from + Vector3.Transform(Body.Forward, YawRotation(troop._angle)) * troop._radius;
    }

    public Quaternion SpawnRotation(SummonedObject troop) =>
        troop._localAngle != 0f && !IsTrap ? YawRotation(troop._localAngle) : Soldier is null ? Quaternion.Identity : Body.Rotation;

    private static Quaternion YawRotation(float degrees) => RotationMath.FromEuler(new Vector3(0f, degrees, 0f));
}
