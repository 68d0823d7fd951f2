using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// The opening of a fight in which a camp has skills of its own: each camp casts one a second while the troops stand still, and
/// when none is left they begin.
/// </summary>
public sealed partial class CommonSkillsLogic
{
    private const float PutIntoTimeInterval = 1f;

    private bool holdsTroops;
    private bool godPunishingHandsEnd;
    private int stepsToNextPass;

    private TimedEffects Effects => field ??= new TimedEffects(this);

    /// <summary>True until the camp skills are over. The fight loop then leaves the start of the troops to this component.</summary>
    public bool God_Punishing_Hands_iExist() => holdsTroops;

    protected override void OnFixedStep()
    {
        if (!holdsTroops || !battlefieldLogic.IsFighting)
            return;
        if (--stepsToNextPass > 0)
            return;
        if (godPunishingHandsEnd)
            StartFight();
        else
            CastOneForEachCamp();
    }

    /// <summary>A skill that finds no target is used up too, but nobody waits for it.</summary>
    private void CastOneForEachCamp()
    {
        godPunishingHandsEnd = true;
        foreach (var army in armies)
        {
            if (!army.Uncast.TryDequeue(out var skill))
                continue;
            godPunishingHandsEnd = false;
            if (new ArmySkillCast(this, Effects, battlefieldLogic, skill, army.Camp).Begin())
                stepsToNextPass = Time.StepsFor(PutIntoTimeInterval);
        }
    }

    private void StartFight()
    {
        holdsTroops = false;
        foreach (var army in armies)
            battlefieldLogic.GetGoal(army.Camp)?.Active = false;
        foreach (var troop in CollectionSnapshot.Create(troopObjDic.Values))
            battlefieldLogic.Attend_A_War_Logic_Start(troop, false, Quaternion.Identity, false, 0f);
    }
}
