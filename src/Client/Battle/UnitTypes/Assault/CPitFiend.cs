using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Leaps and summons. His kills add to his attack in layers, and the last layer sets a passive off.</summary>
public sealed class CPitFiend : LeapingAttacker
{
    private const string WeaponFireNode = "FX_20024_WP";

    private static readonly CombatProfile Own = Leaping with { SummonMode = SummonMode.Always };

    private readonly AttackStacks stacks;
    private SceneObject? weaponFire;

    public CPitFiend() => stacks = Has(new AttackStacks
    {
        Filter = static (skill, result) => !IsSoulHeart(skill) && Passive.CountsKills(skill, result),
        AttackPerLayer = static (result, _) => result._value_c,
    });

    protected internal override CombatProfile Profile => Own;

    public override void UpdateStructDown(CUnit victim, int sid)
    {
        base.UpdateStructDown(victim, sid);
        if (stacks.CountKill() is { _uidExtData: { } entry } result && stacks.Layers == result._maxLayers)
            DeliverAfter(0f, new AimedEntry(entry, this));
    }

    /// <summary>His clips put out the fire on his weapon for so many seconds.</summary>
    public void onCloseWpEffectFunc(AnimationEvent sent) => StartRoutine(ExtinguishingAfter(sent.Float));

    /// <summary>His last life may have ended while the fire was out.</summary>
    protected override void OnSetUp()
    {
        weaponFire ??= Owner.Subtree().FirstOrDefault(static node => node.Name == WeaponFireNode);
        weaponFire?.Active = true;
    }

    private IEnumerator ExtinguishingAfter(float seconds)
    {
        weaponFire?.Active = false;
        yield return Wait.StepsFor(seconds);
        weaponFire?.Active = true;
    }
}
