using System.Globalization;
using System.Numerics;
using static GameHost.EffectContext;

namespace GameHost;

/// <summary>
/// Effects that hurt or heal at once; the sign of their values says which. Only where the data lets one last is it ever undone. Most then
/// give back what they took, those reckoned "as applied" strike again.
/// </summary>
internal static class DamageEffects
{
    /// <summary>What each marked soldier adds to the damage of the effect that counts them.</summary>
    private const double BonusPerMarked = 0.05;

    private const int NoMarker = -1;

    public static readonly EffectRule[] Rules =
    [
        // By the sender's attack
        Deal(SAttribute.HP_With_ATK, c => c.FromSenderAttack),
        Deal(SAttribute.HP_With_ATK_EXT, c => c.FromSenderAttack),
        Deal(SAttribute.HP_With_ATK_Have_CallBack, c => c.FromSenderAttack),
        Deal(SAttribute.HP_With_ATK_Ext_By_Hp_Percent, ByMissingHealth),
        Deal(SAttribute.HP_With_ATK_And_Distance, ByDistance),
        Deal(SAttribute.HP_With_ATK_By_TargetCount, c => c.Effect._targetCount > 1 ? c.Effect._targetCount * c.FromSenderAttack : null),
        Deal(SAttribute.HP_With_ATK_By_Statistics_Has_Buff_Unit, ByMarkedFriends),
        Deal(SAttribute.Anubis_Dead, c => c.IsOn ? c.FromSenderAttack + c.Sender?.SoulJudge.v : null),
        Deal(SAttribute.ADD_Harm_By_Sequelae_Count, c => TickingEffects(c) * c.AsApplied.FromSenderAttack),
        Deal(SAttribute.Damnation_Additional_Harm, ByDamnation),
        Deal(SAttribute.Feed_Additional_Harm, ByFeed),
        Deal(SAttribute.Focus_Additional_Status, c => IsInFocus(c) ? c.AsApplied.OffsetPlusPercentOf(c.Effect.SenderAttack) : null),

        // The same, under a condition
        Deal(SAttribute.HP_With_ATK_By_Morale, c => c.Unit.m_Morale > 0 ? c.AsApplied.FromSenderAttack : null),
        DealIf(SAttribute.HP_With_ATK_Condition_BuffType, c => c.Buffs.GetBuffType((SBuffType)c.Entry._conditionBuffType)),
        DealIf(SAttribute.HP_With_ATK_Main_Target, c => c.Sender?.CurTargetUnit == c.Unit),
        DealIf(SAttribute.HP_With_ATK_Vice_Target, c => c.Sender?.CurTargetUnit is { } target && target != c.Unit),
        DealIf(SAttribute.BacktrikeHarm, IsBackstab),
        DealIf(SAttribute.ADD_Harm_By_Anemia, c => (int)(c.Unit.MaxHp * c.Effect._percent2 / 100f) >= c.Unit.CurHp),

        // By the attack of the skill
        Deal(SAttribute.HP_With_ATK_By_Skill, BySkill),
        Deal(SAttribute.HP_With_ATK_By_Skill_Ext, BySkill),
        Deal(SAttribute.HP_With_ATK_Condition_HPPecent, ByLowHealth),

        // By the carrier's health
        Deal(SAttribute.HP, c => Capped(c, c.OffsetPlusPercentOf(c.Unit.MaxHp))),
        Deal(SAttribute.HP_Cur, c => Capped(c, c.OffsetPlusPercentOf(c.Unit.CurHp))),
        Deal(SAttribute.HP_Loss, c => c.OffsetPlusPercentOf(c.Unit.MaxHp - c.Unit.CurHp)),
        Deal(SAttribute.HP_Suck, c => c.AsApplied.OffsetPlusTruncatedPercentOf(c.Unit.MaxHp - c.Unit.CurHp)),
        Deal(SAttribute.HP_With_COMMON_ATK_By_TargetMaxHp, c =>
        IsFromCommonAttack(c) ? c.OffsetPlusTruncatedPercentOf(c.Unit.MaxHp) : null),

        // Dealt in a way of their own
        new(SAttribute.HP_With_ATK_Opp, ReflectOwnAttack),
        new(SAttribute.Strangle_With_Percent_Hp, Strangle),
        new(SAttribute.Deepne_Bleed_With_Harm, DeepenWound),
        new(SAttribute.Attack_Target_Suck, FeedSender),
    ];

    /// <summary>No amount is no hit; an amount of 0 is one.</summary>
    private static EffectRule Deal(SAttribute id, Func<EffectContext, int?> amount) => new(id, c =>
    {
        if (amount(c) is { } change)
            c.ChangeHp(change);
    });

    private static EffectRule DealIf(SAttribute id, Func<EffectContext, bool> holds) => Deal(id, c => holds(c) ? c.FromSenderAttack : null);

    /// <summary>The second offset limits an amount of the same sign.</summary>
    private static int Capped(EffectContext c, int amount) => (amount, c.Sign * c.Effect._offset2) switch
    {
        ( > 0, > 0 and var cap) => Math.Min(amount, cap),
        ( < 0, < 0 and var cap) => Math.Max(amount, cap),
        _ => amount,
    };

    private static int? BySkill(EffectContext c) => Part(c.Effect._atkSkill, c.Percent) + c.Offset;

    /// <summary>The second percent more for each percent of health that he lacks.</summary>
    private static int? ByMissingHealth(EffectContext c)
    {
        var (maxHp, amount) = (c.Unit.MaxHp, c.FromSenderAttack);
        var lost = (int)((float)(maxHp - Math.Min(maxHp, c.Unit.CurHp)) / maxHp / 0.01f);
        return amount + (int)(amount * (c.Percent2 * lost) / 100f);
    }

    private static int? ByDistance(EffectContext c) => c.Sender is { } sender
        ? (int)(Vector3.Distance(c.Unit.Position, sender.Position) * (Part(c.Effect.SenderAttack, c.Percent) + c.Effect._offset))
        : null;

    /// <summary>Grows with those of his camp who carry the marker in its parameters, and with the sender's souls.</summary>
    private static int? ByMarkedFriends(EffectContext c)
    {
        var (amount, marker) = (c.FromSenderAttack, NoMarker);
        if (!string.IsNullOrEmpty(c.Entry._params) && !int.TryParse(c.Entry._params, CultureInfo.InvariantCulture, out marker))
            return null;
        if (marker != NoMarker && c.Unit.BFLogic is { } battlefield)
            amount = (int)(amount + battlefield.StatisticsHasBuffUnitCount(c.Unit.m_camp, marker) * (amount * BonusPerMarked));
        return amount + (c.Sender?.SoulJudge.v ?? 0);
    }

    private static int? ByDamnation(EffectContext c) =>
        c.Attributes.getDamnationLayers() is > 0 and var layers ? c.AsApplied.FromSenderAttack * layers : null;

    private static int? ByFeed(EffectContext c) =>
        c.Sender?.m_Feed_Info is { m_buffLayers: > 0 } feed ? Part(c.Effect.SenderAttack, feed.m_percent) + feed.m_offset : null;

    /// <summary>For one whose health is down to the effect's condition. Its percents are given above 0 for damage.</summary>
    private static int? ByLowHealth(EffectContext c)
    {
        if ((long)c.Unit.MaxHp * c.Effect._condition / 100 < c.Unit.CurHp)
            return null;
        var attack = c.Effect._atkSkill;
        return c.Offset - (Part(attack, c.Percent2) + (int)((int)((int)(attack * c.Percent) * c.Percent2) / 10000f));
    }

    private static int TickingEffects(EffectContext c) => c.Unit.BFLogic?.GetCurSequelaeCountByType(c.Entry._conditionSequelaeid) ?? 0;

    private static bool IsInFocus(EffectContext c) => c.Attributes.GetFocusValue((int)c.Effect._percent2) > 0;

    private static bool IsFromCommonAttack(EffectContext c) => c.Sender?.GetInitiativenessManager().GetCommonSkill()._sid == c.Effect._sid;

    private static bool IsBackstab(EffectContext c) =>
        c.Sender is { } sender && sender.IsHaveAttributeType(c.Entry._needIdentifiers) && c.Unit.TargetIsOnBehind(sender);

    /// <summary>One hit for each effect unit of the carrier's own common attack.</summary>
    private static void ReflectOwnAttack(EffectContext c)
    {
        foreach (var unit in c.Unit.GetInitiativenessManager().GetCommonSkill()._battleSkillInfoVec.AsSpanOrEmpty())
            c.ChangeHp(Part(unit.Atk.v + c.Effect._atkExtS, c.Percent));
    }

    private static void Strangle(EffectContext c)
    {
        if (c.Unit.CurHp <= c.Unit.MaxHp * c.Effect._percent / 100f)
            c.Effect.ChangeHp(c.Unit, c.Unit, -c.Unit.MaxHp, Harm_Type.Real, SBuffType.Nothing, isRaised: true);
    }

    private static void DeepenWound(EffectContext c)
    {
        var amount = Part(c.Effect.SenderAttack, c.Effect._percent);
        if (c.Buffs.GetBuffType(SBuffType.SBuffType_Bleed))
            c.Effect.ChangeHp(c.Unit, c.Unit, amount, Harm_Type.Physics, SBuffType.Nothing, isRaised: false);
    }

    private static void FeedSender(EffectContext c)
    {
        if (c.Sender is { } sender && !sender.UnitIsDead())
            c.Effect.ChangeHp(c.Unit, sender, c.FromSenderAttack, c.Effect._harmType, SBuffType.Nothing, isRaised: true);
    }
}
