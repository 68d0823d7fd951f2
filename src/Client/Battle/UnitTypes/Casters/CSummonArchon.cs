namespace GameHost;

/// <summary>Caster that hits nearby enemies in melee. Its skills can target its whole formation column.</summary>
public sealed class CSummonArchon : CArmyMagic
{
    private static readonly CombatProfile Own = Caster with
    {
        AttackShot = ShotProfile.MagicBall(speed: 30, angle: 30, follows: true),
        SkillShot = ShotProfile.MagicBall(speed: 30, angle: 30, follows: false),
        MeleeRange = 2f,
        StrikeClips = new AttackAnimationClips(ActionName.Attack_Name_2, ActionName.Attack_Name_3),
        AdditionMode = DeliveredAdditionEntries.AllEntries,
        DeliveryMethods = new() { [Trajectory.VerticalEmbattle] = FormationAreaDelivery.Column },
    };

    protected internal override CombatProfile Profile => Own;
}
