using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Effects that start a <see cref="ForcedMovement"/>, and those that accompany the movement of the unit's own skill.</summary>
internal static class DisplacementEffectRules
{
    public static readonly AttributeEffectRule[] Rules =
    [
        new(SAttribute.IMPACT, KnockBack),
        new(SAttribute.Attract, Pull),
        new(SAttribute.StrikeTofly, c => c.Attributes.SetStrikeTofly(true, c.Entry._acceleratedSpeed)),
        new(SAttribute.Levitate, Levitate, SkipsUndoWhenReplaced: true),

        SkillMovement(SAttribute.To_Assault, c => c.Unit.m_assault = c.IsOn),
        SkillMovement(SAttribute.To_Raid, c => c.Unit.m_raid = c.IsOn),
        SkillMovement(SAttribute.GhostStatus, c => c.Unit.m_ghost = c.IsOn),
        SkillMovement(SAttribute.SuddenStrike, StrikeSuddenly),
        new(SAttribute.Jump, Jump),
    ];

    /// <summary>
    /// Gives back speed that levitation effects have taken from the unit. <paramref name="slow"/> is the amount as a negative number, in
    /// hundredths; by default all of it.
    /// </summary>
    public static void RemoveSlow(CUnit unit, int slow = int.MinValue)
    {
        ref var taken = ref unit.m_levitateStruct_Info.m_move_speed_levitate;
        slow = Math.Max(slow, taken); // both are negative
        unit.m_Speed_Update -= slow / 100f;
        taken -= slow;
    }

    private static Vector3 OnGround(Vector3 point) => point with { Y = 0f };

    private static void KnockBack(AttributeEffectEvent c)
    {
        var away = OnGround(c.Unit.Position - c.Effect._senderPosition).Normalized();
        c.Attributes.SetImpact(true, c.Entry._acceleratedSpeed, away, c.Entry._durationTime);
    }

    private static void Pull(AttributeEffectEvent c)
    {
        var centre = OnGround(c.Effect._targetPosition);
        c.Attributes.SetAttract(c.IsOn, c.Entry._acceleratedSpeed, centre - OnGround(c.Unit.Position), centre);
    }

    /// <summary>
    /// Slows the unit by the second percentage, in hundredths of speed. Enough accumulated slows lift the unit and damage it.
    /// </summary>
    private static void Levitate(AttributeEffectEvent c)
    {
        ref var flight = ref c.Unit.m_levitateStruct_Info;
        if (flight.m_levitate > 0 || flight.m_levitate_status)
            return;
        if (c.IsUndo)
        {
            RemoveSlow(c.Unit, (int)c.Effect._percent2);
            return;
        }
        c.Unit.m_Speed_Update += c.Percent2 / 100f;
        flight.m_move_speed_levitate = (int)(flight.m_move_speed_levitate + c.Percent2);
        if (Math.Abs(flight.m_move_speed_levitate) < Math.Abs(c.Entry._valueIntExt_0))
            return;
        Lift(c, ref flight);
        c.ChangeHp(c.FromSenderAttack);
    }

    private static void Lift(AttributeEffectEvent c, ref LevitateStruct flight)
    {
        SkillChangingEffectRules.Interrupt(c.Unit);
        (flight.m_move_harm_levitate, flight.m_move_height_levitate) = (c.Effect._offset2, ForcedMovement.LevitationHeight);
        (flight.m_levitate_status, flight.m_levitate) = (true, (int)(c.Entry._durationTime * 1000f));

        // The unit is in the air by now, so ending the slows does not restore its speed. The landing does.
        c.Buffs.CleanAttribute((int)Identifiers.Levitate_Status, c.Effect._key);
        c.Unit.GetStatusManager().PlayFightIdle(false);
        flight.m_effectMode_Opp = c.Entry._valueStr_0;
        var figure = c.Unit.Owner;
        c.Unit.GetEffectManager()?.RefershEffect(
            EffectType.EEnvironmentEffects, c.Entry._valueStr_0, flight.m_levitate / 1000f, figure, figure.Parent, c.Unit.m_skipStatus);
    }

    /// <summary>
    /// Creates the rule of an effect that accompanies the movement of a skill. It changes the unit's speed, and <paramref name="setState"/>
    /// records the kind of movement, such as a charge, until the effect ends.
    /// </summary>
    private static AttributeEffectRule SkillMovement(SAttribute id, Action<AttributeEffectEvent> setState) => new(id, c =>
    {
        if (c.Unit.UnitIsDead())
            return;
        StatEffectRules.ChangeMoveSpeed(c);
        setState(c);
    });

    /// <summary>
    /// Records that the unit is charging while the effect lasts. The effect's second percentage changes the damage that the unit takes
    /// during the charge.
    /// </summary>
    private static void StrikeSuddenly(AttributeEffectEvent c)
    {
        ref var discount = ref c.Unit.m_Discount_harm_Struct_Info;
        discount.m_PhysicalHarmPercent += IncomingHitEffectRules.PercentToFraction(c.Percent2);
        discount.m_magicHarmPercent += IncomingHitEffectRules.PercentToFraction(c.Percent2);
        c.Unit.m_SudenStrike = c.IsOn;
    }

    private static void Jump(AttributeEffectEvent c)
    {
        if (!c.Unit.UnitIsDead())
            c.Unit.m_jump = c.Effect._offset == 1;
    }
}
