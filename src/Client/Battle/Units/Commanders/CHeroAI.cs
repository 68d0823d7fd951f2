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
    private const int LeastSummonLimit = 2;

    private readonly Dictionary<int, BattleSequenceSkillInfo> mStandByDic = [];

    /// <summary>Summons wait apart until the field has room for their soldiers.</summary>
    private readonly OrderedDictionary<int, BattleSequenceSkillInfo> mSpecialSummonDic = [];

    private readonly SummonRoom room = new();
    private CHero mHero = null!;
    private float putIntoTimeCur;
    private int mBattleType;

    public bool AutoSkill { get; set; }

    private BattlefieldLogic Battlefield => mHero.Battlefield;

    private bool IsInCommand =>
        mHero.GetCamp() == Camps.Enemy || AutoSkill || Battlefield.GetSkip() || mBattleType is BattleTypes.Arena or BattleTypes.Rivals;

    public void SetBattleType(int nType) => mBattleType = nType;

    protected override void OnCreate() => mHero = Owner.Get<CHero>()!;

    protected override void OnFixedStep()
    {
        if (Battlefield is not { IsFighting: true } || !IsInCommand)
            return;
        foreach (var sid in mHero.SkillTree)
            if (mHero.IsReady(sid) && !mSpecialSummonDic.ContainsKey(sid))
                mStandByDic.TryAdd(sid, mHero._skillsMap[sid]);
        putIntoTimeCur = Math.Min(putIntoTimeCur + Time.FixedStep, PutIntoInterval);
        if (putIntoTimeCur < PutIntoInterval)
            return;
        ForgetSpent();
        PutInto();
    }

    private static bool AimsItself(BattleSequenceSkillInfo skill) => skill._selectType != (int)SelectType.Manual;

    /// <summary>What waits may have been cast by the player meanwhile, or have gone with the weapons of the last wave.</summary>
    private void ForgetSpent()
    {
        foreach (var (sid, skill) in mStandByDic)
            if (!IsReady(sid, skill))
                mStandByDic.Remove(sid);
        for (var i = mSpecialSummonDic.Count - 1; i >= 0; i--)
            if (!IsReady(mSpecialSummonDic.GetAt(i).Key, mSpecialSummonDic.GetAt(i).Value))
                mSpecialSummonDic.RemoveAt(i);
    }

    private bool IsReady(int sid, BattleSequenceSkillInfo skill) =>
        mHero._skillsMap.GetValueOrDefault(sid) == skill && mHero.IsReady(sid);

    /// <summary>A summon that finds no room holds everything else back for this attempt.</summary>
    private void PutInto()
    {
        if (DrawSummon() is { } summon && AimsItself(summon))
        {
            if (!room.Fits(summon, Battlefield.SupportDic, LeastSummonLimit))
                return;
            mSpecialSummonDic.Remove(summon._sid);
            CastByKind(summon);
        }
        foreach (var (sid, skill) in mStandByDic)
        {
            if (!TryToUse(skill))
                continue;
            mStandByDic.Remove(sid);
            return;
        }
    }

    private BattleSequenceSkillInfo? DrawSummon() =>
        mSpecialSummonDic.Count > 0 ? mSpecialSummonDic.GetAt(Util.Random(0, mSpecialSummonDic.Count)).Value : null;

    private bool TryToUse(BattleSequenceSkillInfo skill)
    {
        if (skill._utypeMini == (int)SkillsTypeMini.Summon)
            mSpecialSummonDic.TryAdd(skill._sid, skill);
        else if (AimsItself(skill))
            CastByKind(skill);
        else
            return AimAndCast(skill);
        return true;
    }

    private void CastByKind(BattleSequenceSkillInfo skill)
    {
        var camp = mHero.GetCamp();
        mHero.UpdateGoalInfo(skill.GetRadius(), skill._rect, camp, Vector3.Zero, nLink: false, skill._nocuity);
        if (SkillFamilies.Of(skill._sid) == SkillFamily.God)
            mHero.UseGodSkill_Hero(skill._sid, Battlefield.GetGoal(camp));
        else
            mHero.UseSkill_Hero(skill._sid, Battlefield.GetGoal(camp));
        putIntoTimeCur = 0f;
    }

    /// <summary>Aims in the player's place. A hero's skill that is cast this way waits for its cooldown and costs no energy.</summary>
    private bool AimAndCast(BattleSequenceSkillInfo skill)
    {
        var camp = mHero.GetCamp();
        mHero.ClearDictTroop();
        if (!mHero.SelectTargetObject_Manual(skill._sid, mHero._skillsMap, camp, skill._skills_auto_location, nLink: false))
            return false;
        if (mHero.UseSkill_Hero(skill._sid, Battlefield.GetGoal(camp)))
            WindowEvents.Tell("SHOW_SKILL_TEXT", new CHeroAI_Parme { nSid = skill._sid, nCamp = camp });
        putIntoTimeCur = 0f;
        return true;
    }
}
