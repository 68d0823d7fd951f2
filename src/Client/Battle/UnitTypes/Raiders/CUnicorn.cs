/*
 * Ties a passive to dodging through a cooldown ability that waits for a trigger instead of casting
 * by itself. DodgeCallback is that trigger, and the ability decides whether the cast is due.
 */
namespace GameHost;

/// <summary>Raider with healing, assaults and raids. Dodging triggers a passive if its cooldown has expired.</summary>
public sealed class CUnicorn : CArmySurprise
{
    private static readonly CombatBehaviourProfile Own = Raider with
    {
        Regenerates = true,
        DeliversAtEvenIntervals = true,
        MovesWithArrivalClip = SkillMoveTypeSet.Assault | SkillMoveTypeSet.Raid,
        SuddenStrikeSound = "20017500",
    };

    private readonly CooldownPassiveAbility dodge;

    public CUnicorn() => dodge = AddAbility(new CooldownPassiveAbility
    {
        Type = PassiveResultsType.Result_ADD_UseSkill_With_Dodge,
        ResultSelection = PassiveResultSelectionMode.First,
        StartsReady = true,
        WaitsForTrigger = true,
    });

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void DodgeCallback() => dodge.CastIfReady();

    /// <summary>
    /// Without this, a cooldown left over from before the reset could hold back the first dodge
    /// after it.
    /// </summary>
    protected override void OnReset() => dodge.MakeReady();
}
