using System.Numerics;

namespace GameHost;

/// <summary>A mage who feeds on every death around him. His dead skill goes off where he falls, or on one whom he has judged.</summary>
public sealed class CAnubis : CArmyMagic
{
    private static readonly CombatProfile Own = Mage with { KeepsDeathReaction = true };

    private readonly DeathSkill deadSkill;

    public CAnubis() => deadSkill = Has(new DeathSkill { Match = PassiveMatchMode.Last });

    protected internal override CombatProfile Profile => Own;

    public override void UpdateSenderStatus(CUnit victim) => deadSkill.Start(victim);

    /// <summary>Unlike a <see cref="NearbyDeathTrigger"/>, he answers with every passive that he has for it.</summary>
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
