using System.Numerics;

namespace GameHost;

/// <summary>
/// Mage that casts passives on itself when units die nearby. Its death skill is cast where it falls, and on units whose effects report back
/// to it.
/// </summary>
public sealed class CAnubis : CArmyMagic
{
    private static readonly CombatBehaviourProfile Own = Mage with { KeepsDeathReaction = true };

    private readonly DeathSkillAbility deadSkill;

    public CAnubis() => deadSkill = AddAbility(new DeathSkillAbility { ResultSelection = PassiveResultSelectionMode.Last });

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateSenderStatus(CUnit victim) => deadSkill.Start(victim);

    /// <summary>Unlike <see cref="NearbyDeathAbility"/>, this casts the matching results of all passives.</summary>
    public override void UnitDeadCallback(CUnit? unit, int nCamp, int nRace, Vector3 nDeadPos)
    {
        if (UnitIsDead())
            return;
        foreach (var passive in GetPassivenessManager().GetPassivitySkillTreeDic().Values)
        {
            foreach (var result in passive._passiveResultsList.AsSpanOrEmpty())
                if (result._prType == (int)PassiveResultsType.Result_Add_Attribute_By_Unit_Dead && Reaches(result, nDeadPos))
                    CastPassive(result);
        }
    }
}
