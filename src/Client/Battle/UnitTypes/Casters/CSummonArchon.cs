namespace GameHost;

/// <summary>Caster that hits nearby enemies in melee. Its skills can target its whole formation column.</summary>
public sealed class CSummonArchon : CArmyMagic
{
    private static readonly CombatBehaviourProfile Own = Caster with
    {
        AttackShot = ProjectileFlightProfile.MagicBall(speed: 30, angle: 30, follows: true),
        SkillShot = ProjectileFlightProfile.MagicBall(speed: 30, angle: 30, follows: false),
        MeleeRange = 2f,
        StrikeClips = new AttackClipNames(ActionName.Attack_Name_2, ActionName.Attack_Name_3),
        AdditionEffectSelection = AdditionEffectSelectionMode.All,
        DeliveryMethods = new() { [Trajectory.VerticalEmbattle] = FormationSlotSkillDelivery.Column },
    };

    protected internal override CombatBehaviourProfile Profile => Own;
}
