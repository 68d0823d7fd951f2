using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Leaping unit that also summons. Its kills add stacks of an attack bonus, and the last stack triggers a passive.</summary>
public sealed class CPitFiend : LeapingAssaultUnit
{
    private const string WeaponFireNode = "FX_20024_WP";

    private static readonly CombatBehaviourProfile Own = Leaping with { SummonMode = SummonCastMode.Always };

    private readonly AttackBonusStacksAbility attackBonusStacks;
    private SceneObject? weaponFire;

    public CPitFiend() => attackBonusStacks = AddAbility(new AttackBonusStacksAbility
    {
        Filter = static (skill, result) => !IsSoulHeart(skill) && Passive.TriggersOnKills(skill, result),
        AttackPerStack = static (result, _) => result._value_c,
    });

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateStructDown(CUnit victim, int sid)
    {
        base.UpdateStructDown(victim, sid);
        if (attackBonusStacks.CountKill() is { _uidExtData: { } effect } result && attackBonusStacks.Stacks == result._maxLayers)
            DeliverAfter(0f, new SkillDeliveryRequest(effect, this));
    }

    /// <summary>Event handler of animation clips: hides the fire on the weapon for the event's number of seconds.</summary>
    public void onCloseWpEffectFunc(AnimationEvent clipEvent) => StartRoutine(ExtinguishingAfter(clipEvent.Float));

    /// <summary>Shows the fire on the unit's weapon, which can still be hidden from the previous life.</summary>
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
