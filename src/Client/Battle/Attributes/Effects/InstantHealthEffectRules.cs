using System.Globalization;
using System.Numerics;
using static GameHost.AttributeEffectEvent;

namespace GameHost;

/// <summary>
/// Effects that damage or heal immediately, depending on the sign of their values. They are undone only if the data makes them lasting.
/// Most then give back the amount; those that use <see cref="AttributeEffectEvent.AsApplied"/> deal it again.
/// </summary>
internal static class InstantHealthEffectRules
{
    /// <summary>Additional damage or healing for each unit that has the required marker, as a fraction of the normal amount.</summary>
    private const double BonusPerMarked = 0.05;

    private const int NoMarker = -1;

    public static readonly AttributeEffectRule[] Rules =
    [
        // Based on the sender's attack
        HealthChange(SAttribute.HP_With_ATK, c => c.FromSenderAttack),
        HealthChange(SAttribute.HP_With_ATK_EXT, c => c.FromSenderAttack),
        HealthChange(SAttribute.HP_With_ATK_Have_CallBack, c => c.FromSenderAttack),
        HealthChange(SAttribute.HP_With_ATK_Ext_By_Hp_Percent, ByMissingHealth),
        HealthChange(SAttribute.HP_With_ATK_And_Distance, ByDistance),
        HealthChange(SAttribute.HP_With_ATK_By_TargetCount, ByTargetCount),
        HealthChange(SAttribute.HP_With_ATK_By_Statistics_Has_Buff_Unit, ByMarkedFriends),
        HealthChange(SAttribute.Anubis_Dead, c => c.IsOn ? c.FromSenderAttack + c.Sender?.SoulJudge.v : null),
        HealthChange(SAttribute.ADD_Harm_By_Sequelae_Count, c => TickingEffects(c) * c.AsApplied.FromSenderAttack),
        HealthChange(SAttribute.Damnation_Additional_Harm, ByDamnation),
        HealthChange(SAttribute.Feed_Additional_Harm, ByFeed),
        HealthChange(SAttribute.Focus_Additional_Status, c => IsInFocus(c) ? c.AsApplied.OffsetPlusPercentOf(c.Effect.SenderAttack) : null),

        // Based on the sender's attack, under a condition
        HealthChange(SAttribute.HP_With_ATK_By_Morale, c => c.Unit.m_Morale > 0 ? c.AsApplied.FromSenderAttack : null),
        HealthChangeIf(SAttribute.HP_With_ATK_Condition_BuffType, c => c.Buffs.GetBuffType((SBuffType)c.Entry._conditionBuffType)),
        HealthChangeIf(SAttribute.HP_With_ATK_Main_Target, c => c.Sender?.CurTargetUnit == c.Unit),
        HealthChangeIf(SAttribute.HP_With_ATK_Vice_Target, c => c.Sender?.CurTargetUnit is { } target && target != c.Unit),
        HealthChangeIf(SAttribute.BacktrikeHarm, IsBackstab),
        HealthChangeIf(SAttribute.ADD_Harm_By_Anemia, c => (int)(c.Unit.MaxHp * c.Effect._percent2 / 100f) >= c.Unit.CurHp),

        // Based on the skill's attack
        HealthChange(SAttribute.HP_With_ATK_By_Skill, BySkill),
        HealthChange(SAttribute.HP_With_ATK_By_Skill_Ext, BySkill),
        HealthChange(SAttribute.HP_With_ATK_Condition_HPPecent, ByLowHealth),

        // Based on the carrier's health
        HealthChange(SAttribute.HP, c => Capped(c, c.OffsetPlusPercentOf(c.Unit.MaxHp))),
        HealthChange(SAttribute.HP_Cur, c => Capped(c, c.OffsetPlusPercentOf(c.Unit.CurHp))),
        HealthChange(SAttribute.HP_Loss, c => c.OffsetPlusPercentOf(c.Unit.MaxHp - c.Unit.CurHp)),
        HealthChange(SAttribute.HP_Suck, c => c.AsApplied.OffsetPlusTruncatedPercentOf(c.Unit.MaxHp - c.Unit.CurHp)),
        HealthChange(
            SAttribute.HP_With_COMMON_ATK_By_TargetMaxHp,
            c => IsFromCommonAttack(c) ? c.OffsetPlusTruncatedPercentOf(c.Unit.MaxHp) : null),

        // Special cases
        new(SAttribute.HP_With_ATK_Opp, ReflectOwnAttack),
        new(SAttribute.Strangle_With_Percent_Hp, Strangle),
        new(SAttribute.Deepne_Bleed_With_Harm, DeepenWound),
        new(SAttribute.Attack_Target_Suck, FeedSender),
    ];

    /// <summary>
    /// Creates the rule of an effect that changes the health of its carrier by the amount that the function returns; negative amounts are
    /// damage. Null means that there is no hit at all, while 0 still counts as a hit.
    /// </summary>
    private static AttributeEffectRule HealthChange(SAttribute id, Func<AttributeEffectEvent, int?> amount) => new(id, c =>
    {
        if (amount(c) is { } change)
            c.ChangeHp(change);
    });

    private static AttributeEffectRule HealthChangeIf(SAttribute id, Func<AttributeEffectEvent, bool> holds) =>
        HealthChange(id, c => holds(c) ? c.FromSenderAttack : null);

    /// <summary>
    /// Limits an amount of damage or healing to the effect's second offset. Returns it unchanged if the two have different signs or the
    /// second offset is 0.
    /// </summary>
    private static int Capped(AttributeEffectEvent c, int amount) => (amount, c.Sign * c.Effect._offset2) switch
    {
        ( > 0, > 0 and var cap) => Math.Min(amount, cap),
        ( < 0, < 0 and var cap) => Math.Max(amount, cap),
        _ => amount,
    };

    private static int? BySkill(AttributeEffectEvent c) => Part(c.Effect._atkSkill, c.Percent) + c.Offset;

    /// <summary>
    /// Returns damage or healing that grows with the health that the carrier has lost: a percentage of the sender's attack, raised by the
    /// effect's second percentage for each percent of lost health.
    /// </summary>
    private static int? ByMissingHealth(AttributeEffectEvent c)
    {
        var (maxHp, amount) = (c.Unit.MaxHp, c.FromSenderAttack);
        var lost = (int)((float)(maxHp - Math.Min(maxHp, c.Unit.CurHp)) / maxHp / 0.01f);
        return amount + (int)(amount * (c.Percent2 * lost) / 100f);
    }

    private static int? ByTargetCount(AttributeEffectEvent c) =>
        c.Effect._targetCount > 1 ? c.Effect._targetCount * c.FromSenderAttack : null;

    private static int? ByDistance(AttributeEffectEvent c) => c.Sender is { } sender
        ? (int)(Vector3.Distance(c.Unit.Position, sender.Position) * (Part(c.Effect.SenderAttack, c.Percent) + c.Effect._offset))
        : null;

    /// <summary>
    /// Returns damage or healing that grows with the number of units in the carrier's camp that have
    /// a certain marker, given by the attribute entry's <c>_params</c>; null if that is not a number.
    /// The souls that the sender has collected (see <see cref="SAttribute.Soul_Reap"/>) are added.
    /// </summary>
    private static int? ByMarkedFriends(AttributeEffectEvent c)
    {
        var (amount, marker) = (c.FromSenderAttack, NoMarker);
        if (!string.IsNullOrEmpty(c.Entry._params) && !int.TryParse(c.Entry._params, CultureInfo.InvariantCulture, out marker))
            return null;
        if (marker != NoMarker && c.Unit.BFLogic is { } battlefield)
            amount = (int)(amount + battlefield.StatisticsHasBuffUnitCount(c.Unit.m_camp, marker) * (amount * BonusPerMarked));
        return amount + (c.Sender?.SoulJudge.v ?? 0);
    }

    private static int? ByDamnation(AttributeEffectEvent c) =>
        c.Attributes.getDamnationLayers() is > 0 and var layers ? c.AsApplied.FromSenderAttack * layers : null;

    private static int? ByFeed(AttributeEffectEvent c) =>
        c.Sender?.m_Feed_Info is { m_buffLayers: > 0 } feed ? Part(c.Effect.SenderAttack, feed.m_percent) + feed.m_offset : null;

    /// <summary>
    /// Returns the damage of an effect that only hits weak units: null if the carrier's health is above a limit, which the effect's
    /// <c>_condition</c> gives in percent. Unlike in other effects, positive percentages mean damage.
    /// </summary>
    private static int? ByLowHealth(AttributeEffectEvent c)
    {
        if ((long)c.Unit.MaxHp * c.Effect._condition / 100 < c.Unit.CurHp)
            return null;
        var attack = c.Effect._atkSkill;
        return c.Offset - (Part(attack, c.Percent2) + (int)((int)((int)(attack * c.Percent) * c.Percent2) / 10000f));
    }

    private static int TickingEffects(AttributeEffectEvent c) =>
        c.Unit.BFLogic?.GetCurSequelaeCountByType(c.Entry._conditionSequelaeid) ?? 0;

    private static bool IsInFocus(AttributeEffectEvent c) => c.Attributes.GetFocusValue((int)c.Effect._percent2) > 0;

    private static bool IsFromCommonAttack(AttributeEffectEvent c) =>
        c.Sender?.GetInitiativenessManager().GetCommonSkill()._sid == c.Effect._sid;

    private static bool IsBackstab(AttributeEffectEvent c) =>
        c.Sender is { } sender && sender.IsHaveAttributeType(c.Entry._needIdentifiers) && c.Unit.TargetIsOnBehind(sender);

    /// <summary>
    /// Turns the carrier's common attack against the carrier itself: each effect unit of the attack deals a percentage of its attack value,
    /// to which the sender's bonus attack is added.
    /// </summary>
    private static void ReflectOwnAttack(AttributeEffectEvent c)
    {
        foreach (var unit in c.Unit.GetInitiativenessManager().GetCommonSkill()._battleSkillInfoVec.AsSpanOrEmpty())
            c.ChangeHp(Part(unit.Atk.v + c.Effect._atkExtS, c.Percent));
    }

    private static void Strangle(AttributeEffectEvent c)
    {
        if (c.Unit.CurHp <= c.Unit.MaxHp * c.Effect._percent / 100f)
            c.Effect.ChangeHp(c.Unit, c.Unit, -c.Unit.MaxHp, Harm_Type.Real, SBuffType.Nothing, addsDamageBonus: true);
    }

    private static void DeepenWound(AttributeEffectEvent c)
    {
        var amount = Part(c.Effect.SenderAttack, c.Effect._percent);
        if (c.Buffs.GetBuffType(SBuffType.SBuffType_Bleed))
            c.Effect.ChangeHp(c.Unit, c.Unit, amount, Harm_Type.Physics, SBuffType.Nothing, addsDamageBonus: false);
    }

    private static void FeedSender(AttributeEffectEvent c)
    {
        if (c.Sender is { } sender && !sender.UnitIsDead())
            c.Effect.ChangeHp(c.Unit, sender, c.FromSenderAttack, c.Effect._harmType, SBuffType.Nothing, addsDamageBonus: true);
    }
}
