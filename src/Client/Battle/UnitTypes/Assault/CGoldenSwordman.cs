using Engine;

namespace GameHost;

/// <summary>Heals and rages by his hit points. A leader's sword draws a trail.</summary>
public sealed class CGoldenSwordman : CArmyAggressivity
{
    private readonly WeaponTrails trail;

    public CGoldenSwordman() => (IsResultEnabled, trail) = (Has(new HpThresholdGate()).IsResultEnabled, Has(new WeaponTrails("X_weapon")));

    protected internal override CombatProfile Profile => SelfHealing;

    /// <summary>His clips show the trail with any number but 0.</summary>
    public void ActionFrameCallback(AnimationEvent sent) => trail.Show(sent.Int != 0 && m_leader >= 1);
}
