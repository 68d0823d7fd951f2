using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Opening phase of a wave in which a camp has skills of its own: each camp casts one skill a second while the troops wait, and the troops
/// start when none is left.
/// </summary>
public sealed partial class CommonSkillsLogic
{
    private const float PutIntoTimeInterval = 1f;

    private bool holdsTroops;
    private bool haveAllCast;
    private int stepsToNextPass;

    private TemporaryVisualEffectPlayer Effects => field ??= new TemporaryVisualEffectPlayer(this);

    /// <summary>
    /// Whether the camps are still casting their army skills at the start of the wave. The troops wait in the meantime, and this component
    /// starts them instead of the fight loop.
    /// </summary>
    public bool God_Punishing_Hands_iExist() => holdsTroops;

    /// <summary>Returns the id of the army skill that a camp is casting, or 0.</summary>
    public int GetCurrentSkill(int camp) => Array.Find(armies, army => army.Camp == camp)?.CurrentSkill ?? 0;

    protected override void OnFixedStep()
    {
        if (!holdsTroops || !battlefieldLogic.IsFighting)
            return;
        if (--stepsToNextPass > 0)
            return;
        if (haveAllCast)
            StartFight();
        else
            CastOneForEachCamp();
    }

    /// <summary>
    /// Casts the next army skill of each camp, and starts the pause before the next casts. A skill that finds no target is used up without
    /// a pause.
    /// </summary>
    private void CastOneForEachCamp()
    {
        haveAllCast = true;
        foreach (var army in armies)
        {
            army.CurrentSkill = 0;
            if (!army.PendingSkills.TryDequeue(out var skill))
                continue;
            haveAllCast = false;
            if (!new ArmySkillCast(this, Effects, battlefieldLogic, skill, army.Camp).Begin())
                continue;
            army.CurrentSkill = skill._sid;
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
