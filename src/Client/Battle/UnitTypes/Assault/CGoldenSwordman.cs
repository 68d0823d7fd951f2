using Engine;

namespace GameHost;

/// <summary>Assault unit whose healing and attack bonus depend on its hit points. A leader's sword shows a trail.</summary>
public sealed class CGoldenSwordman : CArmyAggressivity
{
    private readonly WeaponTrailsAbility trail;

    public CGoldenSwordman()
    {
        UpdateResult = AddAbility(new HpConditionalPassivesAbility()).UpdateEnabled;
        trail = AddAbility(new WeaponTrailsAbility("X_weapon"));
    }

    protected internal override CombatBehaviourProfile Profile => SelfHealing;

    /// <summary>Event handler of animation clips: 0 hides the trail, any other number shows it.</summary>
    public void ActionFrameCallback(AnimationEvent clipEvent) => trail.Show(clipEvent.Int != 0 && m_leader >= 1);
}
