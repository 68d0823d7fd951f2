using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Casts a commander's skills automatically, one a second; if none could be cast, it tries again in the next step. It always controls the
/// enemy. It controls the player's side in battles between players, in a skipped battle and when the player turns it on.
/// </summary>
public sealed class CHeroAI : Component
{
    private const float PutIntoInterval = 1f;

    /// <summary>
    /// A summoning skill can limit the number of its living soldiers. Limits lower than this are ignored, so the skill is then unlimited.
    /// </summary>
    private const int MinSummonLimit = 2;

    private readonly Dictionary<int, BattleSequenceSkillInfo> standBy = [];

    /// <summary>
    /// Summoning skills that are ready to be cast, by id. They wait here until the field has room for the soldiers that they summon.
    /// </summary>
    private readonly OrderedDictionary<int, BattleSequenceSkillInfo> readySummonSkills = [];

    private readonly SummonLimitCheck check = new();
    private CHero hero = null!;
    private float putIntoTimeCur;
    private int battleType;

    public bool AutoSkill { get; set; }

    private BattlefieldLogic Battlefield => hero.Battlefield;

    private bool ControlsCamp =>
        hero.GetCamp() == CampIds.Enemy || AutoSkill || Battlefield.GetSkip() || battleType is BattleTypeIds.Arena or BattleTypeIds.Rivals;

    public void SetBattleType(int nType) => battleType = nType;

    protected override void OnCreate() => hero = Owner.Get<CHero>()!;

    protected override void OnFixedStep()
    {
        if (Battlefield is not { IsFighting: true } || !ControlsCamp)
            return;
        foreach (var sid in hero.SkillTree)
            if (hero.IsReady(sid) && !readySummonSkills.ContainsKey(sid))
                standBy.TryAdd(sid, hero._skillsMap[sid]);
        putIntoTimeCur = Math.Min(putIntoTimeCur + Time.FixedStep, PutIntoInterval);
        if (putIntoTimeCur < PutIntoInterval)
            return;
        RemoveUsedSkills();
        PutInto();
    }

    private static bool IsAutoAimed(BattleSequenceSkillInfo skill) => skill._selectType != (int)SelectType.Manual;

    /// <summary>
    /// Removes skills from the waiting lists that can no longer be cast: the player has cast them meanwhile, or the commander has lost them
    /// with the weapons of the last wave.
    /// </summary>
    private void RemoveUsedSkills()
    {
        foreach (var (sid, skill) in standBy)
            if (!IsReady(sid, skill))
                standBy.Remove(sid);
        for (var i = readySummonSkills.Count - 1; i >= 0; i--)
            if (!IsReady(readySummonSkills.GetAt(i).Key, readySummonSkills.GetAt(i).Value))
                readySummonSkills.RemoveAt(i);
    }

    private bool IsReady(int sid, BattleSequenceSkillInfo skill) =>
        hero._skillsMap.GetValueOrDefault(sid) == skill && hero.IsReady(sid);

    /// <summary>Casts one skill. A summoning skill that finds no room blocks all others in this attempt.</summary>
    private void PutInto()
    {
        if (PickSummon() is { } summon && IsAutoAimed(summon))
        {
            if (!check.CanSummon(summon, Battlefield.SupportDic, MinSummonLimit))
                return;
            readySummonSkills.Remove(summon._sid);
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
        readySummonSkills.Count > 0 ? readySummonSkills.GetAt(Util.Random(0, readySummonSkills.Count)).Value : null;

    private bool TryToUse(BattleSequenceSkillInfo skill)
    {
        if (skill._utypeMini == (int)SkillsTypeMini.Summon)
            readySummonSkills.TryAdd(skill._sid, skill);
        else if (IsAutoAimed(skill))
            CastByKind(skill);
        else
            return AimAndCast(skill);
        return true;
    }

    private void CastByKind(BattleSequenceSkillInfo skill)
    {
        var camp = hero.GetCamp();
        hero.UpdateGoalInfo(skill.GetRadius(), skill._rect, camp, Vector3.Zero, nLink: false, skill._nocuity);
        if (SkillSourceKindLookup.Of(skill._sid) == SkillSourceKind.God)
            hero.UseGodSkill_Hero(skill._sid, Battlefield.GetGoal(camp));
        else
            hero.UseSkill_Hero(skill._sid, Battlefield.GetGoal(camp));
        putIntoTimeCur = 0f;
    }

    /// <summary>
    /// Chooses the target of a skill that the player would normally aim, and casts it. Returns false only if there is no target, not if the
    /// cast fails. A hero's skill that is cast in this way has a cooldown and costs no energy.
    /// </summary>
    private bool AimAndCast(BattleSequenceSkillInfo skill)
    {
        var camp = hero.GetCamp();
        hero.ClearDictTroop();
        if (!hero.SelectTargetObject_Manual(skill._sid, hero._skillsMap, camp, skill._skills_auto_location, nLink: false))
            return false;
        if (hero.UseSkill_Hero(skill._sid, Battlefield.GetGoal(camp)))
            GameToScreenEventSender.Raise("SHOW_SKILL_TEXT", new CHeroAI_Parme { nSid = skill._sid, nCamp = camp });
        putIntoTimeCur = 0f;
        return true;
    }
}
