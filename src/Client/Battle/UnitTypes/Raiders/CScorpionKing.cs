using System.Numerics;

namespace GameHost;

/// <summary>
/// Raider that poisons. A passive hits units under its observation when they are poisoned again, and another is cast for each poison effect
/// on a dying unit.
/// </summary>
public sealed class CScorpionKing : CArmySurprise
{
    private static readonly CombatBehaviourProfile Own = Raider with
    {
        SkillShot = ProjectileFlightProfile.Arrow(speed: 45, angle: 7, follows: false),
        SummonMode = SummonCastMode.WhileEnabled,
        MovesWithArrivalClip = SkillMoveTypeSet.Assault | SkillMoveTypeSet.Raid,
    };

    private readonly NearbyDeathAbility nearbyDeath;
    private Passive venom = Passive.None;

    public CScorpionKing() => nearbyDeath = AddAbility(new NearbyDeathAbility());

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void OnUpdateAttribute(CUnit unit, BattleFightInfo_Attribute attributeInfo, int reset, bool replace)
    {
        if (reset == 1 || attributeInfo._attributeid != SAttribute.ScorpionKing_Poisoning)
            return;
        foreach (var result in venom)
            CastPassiveInResponse(result, unit);
    }

    public override void UnitDeadCallback(CUnit? unit, int nCamp, int nRace, Vector3 nDeadPos) =>
        nearbyDeath.CastIfNear(nDeadPos, times: unit?.GetBufferManager().GetAttributeNum(SAttribute.ScorpionKing_Poisoning) ?? 0);

    /// <summary>Called when the last charge of a sudden strike has touched an enemy.</summary>
    public override bool SuddenStrikeCallbackLast(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation)
    {
        if (FindMoveSkill(id) is not { } skill)
            return false;
        if (!opreation)
            return true;
        if (skill._moveType == (int)MoveType.SuddenStrike)
            FinishMove(skill, skill._actionTime_3, ClosingClip() is var clip and not ActionName.Skill_Name_2_End ? clip : null);
        CastFollowUps(skill, UidExtType.UidExtType_SuddenStrikeLast, target, targetPosition);
        return true;
    }

    protected override void OnSetUp() => venom = FindPassive(PassiveResultsType.Result_Observe_UpdateAttribute);
}
