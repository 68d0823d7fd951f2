using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Casts a commander's skills without the player, one a second; when nothing could be cast it tries again in the next step. It always
/// leads the enemy. The player's side it leads between players, in a skipped battle, and when he asks for it.
/// </summary>
public sealed class CHeroAI : Component
{
    private const float PutIntoInterval = 1f;

    /// <summary>A commander's summons that may only be there once are not limited at all.</summary>
    private const int MinSummonLimit = 2;

    private readonly Dictionary<int, BattleSequenceSkillInfo> standBy = [];

    /// <summary>Summons wait apart until the field has room for their soldiers.</summary>
    private readonly OrderedDictionary<int, BattleSequenceSkillInfo> summons = [];

    private readonly SummonCapacity summonCapacity = new();
    private CHero hero = null!;
    private float putIntoTimeCur;
    private int battleType;

    public bool AutoSkill { get; set; }

    private BattlefieldLogic Battlefield => hero.Battlefield;

    private bool IsInCommand =>
        hero.GetCamp() == CampIds.Enemy || AutoSkill || Battlefield.GetSkip() || battleType is BattleTypes.Arena or BattleTypes.Rivals;

    public void SetBattleType(int nType) => battleType = nType;

    protected override void OnCreate() => hero = Owner.Get<CHero>()!;

    protected override void OnFixedStep()
    {
        if (Battlefield is not { IsFighting: true } || !IsInCommand)
            return;
        foreach (var sid in hero.SkillTree)
            if (hero.IsReady(sid) && !summons.ContainsKey(sid))
                standBy.TryAdd(sid, hero._skillsMap[sid]);
        putIntoTimeCur = Math.Min(putIntoTimeCur + Time.FixedStep, PutIntoInterval);
        if (putIntoTimeCur < PutIntoInterval)
            return;
        RemoveUsedSkills();
        PutInto();
    }

    private static bool AimsItself(BattleSequenceSkillInfo skill) => skill._selectType != (int)SelectType.Manual;

    /// <summary>What waits may have been cast by the player meanwhile, or have gone with the weapons of the last wave.</summary>
    private void RemoveUsedSkills()
    {
        foreach (var (sid, skill) in standBy)
            if (!IsReady(sid, skill))
                standBy.Remove(sid);
        for (var i = summons.Count - 1; i >= 0; i--)
            if (!IsReady(summons.GetAt(i).Key, summons.GetAt(i).Value))
                summons.RemoveAt(i);
    }

    private bool IsReady(int sid, BattleSequenceSkillInfo skill) =>
        hero._skillsMap.GetValueOrDefault(sid) == skill && hero.IsReady(sid);

    /// <summary>A summon that finds no room holds everything else back for this attempt.</summary>
    private void PutInto()
    {
        if (PickSummon() is { } summon && AimsItself(summon))
        {
            if (!summonCapacity.CanSummon(summon, Battlefield.SupportDic, MinSummonLimit))
                return;
            summons.Remove(summon._sid);
            CastByKind(summon);
        }
        foreach (var (sid, skill) in standBy)
        {
            if (!TryToUse(skill))
                continue;
            standBy.Remove(sid);
            return;
        }
    }

    private BattleSequenceSkillInfo? PickSummon() =>
        summons.Count > 0 ? summons.GetAt(Util.Random(0, summons.Count)).Value : null;

    private bool TryToUse(BattleSequenceSkillInfo skill)
    {
        if (skill._utypeMini == (int)SkillsTypeMini.Summon)
            summons.TryAdd(skill._sid, skill);
        else if (AimsItself(skill))
            CastByKind(skill);
        else
            return AimAndCast(skill);
        return true;
    }

    private void CastByKind(BattleSequenceSkillInfo skill)
    {
        var camp = hero.GetCamp();
        hero.UpdateGoalInfo(skill.GetRadius(), skill._rect, camp, Vector3.Zero, nLink: false, skill._nocuity);
        if (SkillFamilies.Of(skill._sid) == SkillFamily.God)
            hero.UseGodSkill_Hero(skill._sid, Battlefield.GetGoal(camp));
        else
            hero.UseSkill_Hero(skill._sid, Battlefield.GetGoal(camp));
        putIntoTimeCur = 0f;
    }

    /// <summary>Aims in the player's place. A hero's skill that is cast this way waits for its cooldown and costs no energy.</summary>
    private bool AimAndCast(BattleSequenceSkillInfo skill)
    {
        var camp = hero.GetCamp();
        hero.ClearDictTroop();
        if (!hero.SelectTargetObject_Manual(skill._sid, hero._skillsMap, camp, skill._skills_auto_location, nLink: false))
            return false;
        if (hero.UseSkill_Hero(skill._sid, Battlefield.GetGoal(camp)))
            ScriptScreenEvents.Raise("SHOW_SKILL_TEXT", new CHeroAI_Parme { nSid = skill._sid, nCamp = camp });
        putIntoTimeCur = 0f;
        return true;
    }
}
