using Engine;
using static GameHost.InitiativenessManager;

namespace GameHost;

/// <summary>Merges the strength, passives and skills of a fused group into those of its companion.</summary>
internal static class SoldierFusionStatsMerger
{
    /// <summary>Index in a merging soldier's skill list. The companion inherits the effect units of this skill.</summary>
    private const int InheritedSkillSlot = 3;
    /// <summary>Index in the companion's skill list. The inherited effect units are added to this skill.</summary>
    private const int ReceivingSkillSlot = 1;

    /// <summary>
    /// Id of the effect unit that hits with a stick. The companion's copy of it gets a larger radius and another visual effect.
    /// </summary>
    private const int StickHitUid = 3310;
    private const float StickHitRadius = 6f;
    /// <summary>
    /// If one of the merging soldiers has a stick and the companion inherits at least this many effect units, its skill hits one more time.
    /// </summary>
    private const int MinHitsForStickTimes = 3;

    private const string FirstBlowLook = "FX_20035_Skill_2_Buff";
    private const string FirstBlowLookPath = "Animation/effect/battle/FX_20035_Skill/" + FirstBlowLook;
    private const string StickHit = "FX_20035_Skill_Hit_02";
    private const string StickHitPath = "Animation/effect/battle/FX_20035_Hit/" + StickHit;

    private static readonly int[] StickModels = [20033, 20133, 20333];

    /// <summary>
    /// Gives the companion the skills and passives of the soldiers that merge into
    /// it, their total hit points, mana and attack, and the average of their defence.
    /// </summary>
    /// <param name="fusionSkill">Gives the fractions of the soldiers' total hit points and attack
    /// that the companion receives; 0 means all.</param>
    public static void MergeInto(CUnit[] group, CUnit companion, BattleSequenceSkillInfo fusionSkill)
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

    /// <summary>
    /// Gives the companion the passives of all merging soldiers. Its number of tipsy stacks is the highest stack
    /// limit among these passives.
    /// </summary>
    private static void CopyPassives(CUnit[] group, CUnit companion)
    {
        var stacks = 0;
        foreach (var passive in group.SelectMany(partner => partner.GetPassivenessManager().GetPassivitySkillTreeDic().Values))
        {
            var packedLevels = SkillUpgradeLevels.Pack(passive._lev, passive._intensifyLev, passive._evolutionLev);
            companion.GetPassivenessManager().AddOnePassivitySkill(passive._psid, packedLevels);
            foreach (var result in passive._passiveResultsList.AsSpanOrEmpty())
                stacks = Math.Max(stacks, result._maxLayers);
        }
        companion.Attributes.UpdateTipsy(stacks, stacks);
    }

    /// <summary>
    /// Adds the effect units that the merging soldiers pass on to the companion's skill, in front of the skill's own and with those of the
    /// last soldier first. Also adapts the skill's clip and timing.
    /// </summary>
    private static void MergeSkills(CUnit[] group, CUnit companion)
    {
        var (book, sid) = (companion.GetInitiativenessManager(), SkillAt(ReceivingSkillSlot, companion));
        if (book.GetSkillsMapContainsKey(sid) is null)
            book.AddOneSkill_Unit(sid, SkillUpgradeLevels.Pack(1, 1, 1));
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
