using Engine;
using static GameHost.InitiativenessManager;

namespace GameHost;

/// <summary>Transfers the combined strength, passives and skills of a fused group to its companion.</summary>
internal static class TroopFusionStatsTransfer
{
    // Index in a partner's skill list of the skill whose effect units the companion inherits.
    private const int InheritedSkillSlot = 3;
    // Index in the companion's skill list of the skill to which the inherited effect units are added.
    private const int ReceivingSkillSlot = 1;

    // Id of the effect unit for a hit with the stick. The copy that the companion inherits has a larger radius and another visual effect.
    private const int StickHitUid = 3310;
    private const float StickHitRadius = 6f;
    // Number of inherited effect units from which the times of the hits change, if a partner has a stick.
    private const int MinHitsForStickTimes = 3;

    private const string FirstBlowLook = "FX_20035_Skill_2_Buff";
    private const string FirstBlowLookPath = "Animation/effect/battle/FX_20035_Skill/" + FirstBlowLook;
    private const string StickHit = "FX_20035_Skill_Hit_02";
    private const string StickHitPath = "Animation/effect/battle/FX_20035_Hit/" + StickHit;

    private static readonly int[] StickModels = [20033, 20133, 20333];

    /// <summary>Gives the companion the skills, passives and strength of the whole group.</summary>
    /// <param name="fusionSkill">Defines the fractions of the group's hit points and attack that the companion receives; 0 means
    /// all.</param>
    public static void TransferTo(CUnit[] group, CUnit companion, BattleSequenceSkillInfo fusionSkill)
    {
        MergeSkills(group, companion);
        CopyPassives(group, companion);
        MergeStrength(group, companion.Attributes, fusionSkill);
    }

    private static void MergeStrength(CUnit[] group, AttributeManager companion, BattleSequenceSkillInfo fusionSkill)
    {
        Log.Info($"m_CooperateDicNum = {group.Length}");
        var hp = Scale(fusionSkill._summonHpRate, group.Sum(partner => partner.MaxHp));
        var mp = group.Sum(partner => partner.MaxMp);
        companion.SetHp(hp, hp);
        companion.SetMp(mp, mp);
        companion.SetAandD(
            Scale(fusionSkill._summonAtkRate, group.Sum(partner => partner.Atk)),
            group.Sum(partner => partner.Def) / group.Length,
            group.Sum(partner => partner.MDef) / group.Length);

        static int Scale(float rate, int whole) => rate > 0f ? (int)(rate * whole) : whole;
    }

    /// <summary>Gives the companion the passives of all partners, and as many tipsy stacks as the highest limit among them.</summary>
    private static void CopyPassives(CUnit[] group, CUnit companion)
    {
        var stacks = 0;
        foreach (var passive in group.SelectMany(partner => partner.GetPassivenessManager().GetPassivitySkillTreeDic().Values))
        {
            var level = PackedUpgradeLevels.Pack(passive._lev, passive._intensifyLev, passive._evolutionLev);
            companion.GetPassivenessManager().AddOnePassivitySkill(passive._psid, level);
            foreach (var result in passive._passiveResultsList.AsSpanOrEmpty())
                stacks = Math.Max(stacks, result._maxLayers);
        }
        companion.Attributes.UpdateTipsy(stacks, stacks);
    }

    /// <summary>
    /// Adds the effect units that the partners pass on to the companion's skill. They come before the skill's own effect units, with those
    /// of the last partner first.
    /// </summary>
    private static void MergeSkills(CUnit[] group, CUnit companion)
    {
        var (book, sid) = (companion.GetInitiativenessManager(), SkillAt(ReceivingSkillSlot, companion));
        if (book.GetSkillsMapContainsKey(sid) is null)
            book.AddOneSkill_Unit(sid, PackedUpgradeLevels.Pack(1, 1, 1));
        if (book.GetSkillsMapContainsKey(sid) is not { } skill)
            return;
        var given = group.SelectMany(GivenEntriesOf).ToList();
        foreach (var (index, effect) in given.Index())
            book.UpdateBattleSkillInfos(sid, Inherit(effect, sid, isFirst: index == 0));

        var hasStick = group.Any(partner => StickModels.Contains(partner.m_modeId));
        List<float> times = hasStick && given.Count >= MinHitsForStickTimes ? [0.2f, 0.3f, 0.4f] : [0.2f, 0.4f];
        book.UpdateBattleSequenceSkillInfo_Time(
            sid, hasStick ? ActionName.Skill_Name_2 : ActionName.Skill_Name, (skill._actionTime_1, 0f, 0f),
            delay_logic: 0f, delay_takehand: 0f, sustainTime: skill._actionTime_1, intervalTimes: [.. times, skill._delay_logic]);
    }

    private static List<BattleSkillInfo> GivenEntriesOf(CUnit partner) =>
        partner.GetInitiativenessManager().GetBattleSkillInfos(SkillAt(InheritedSkillSlot, partner)) ?? [];

    private static int SkillAt(int slot, CUnit soldier) =>
        BattleWarriorManager.Instance.GetWarriorData(soldier.m_modeId)?._skillList?.ElementAtOrDefault(slot) ?? 0;

    private static BattleSkillInfo Inherit(BattleSkillInfo effect, int sid, bool isFirst)
    {
        var copy = effect.CopyAsChild(sid);
        SetSkillToAttributes_EffectStr(copy, isFirst ? FirstBlowLook : null, isFirst ? FirstBlowLookPath : null);
        if (copy._uid != StickHitUid)
            return copy;
        SetSkillToBattleSkill_Radius(copy, StickHitRadius, nRect: 0);
        SetSkillToBattleSkill_Hit_Effect(copy, StickHit, StickHitPath, nEndModeCategory: 0);
        return copy;
    }
}
