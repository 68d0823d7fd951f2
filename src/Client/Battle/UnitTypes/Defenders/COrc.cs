using Engine;

namespace GameHost;

/// <summary>
/// Defender with healing, and a passive that triggers once per wave at low hit points.
/// A leader's weapon shows a trail while it has feed stacks.
/// </summary>
public sealed class COrc : CArmyDefensive
{
    private static readonly CombatBehaviourProfile Own = Defender with { Regenerates = true, SummonMode = SummonCastMode.Always };

    private readonly HpThresholdCastAbility lastStand;
    private readonly WeaponTrailsAbility weaponTrails;

    public COrc()
    {
        lastStand = AddAbility(new HpThresholdCastAbility(HpThresholdRepeatMode.OncePerWave, IsNotSoulHeart));
        weaponTrails = AddAbility(new WeaponTrailsAbility("FX_20031_daoguang"));
    }

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void HpChangeCallback()
    {
        base.HpChangeCallback();
        lastStand.Check();
    }

    public override bool Common_Atk_Callback(int id, SceneObject? target)
    {
        ShowFeeding();
        return base.Common_Atk_Callback(id, target);
    }

    /// <summary>Event handler of animation clips: 1 shows the trail, 0 hides it.</summary>
    public void ActionFrameCallback(AnimationEvent clipEvent)
    {
        if (clipEvent.Int is 0 or 1)
            ShowTrail(clipEvent.Int == 1);
    }

    protected override void PlayAttackClip(bool isShot)
    {
        ShowFeeding();
        base.PlayAttackClip(isShot);
    }

    private void ShowFeeding() => ShowTrail(m_Feed_Info.m_buffLayers > 0);

    private void ShowTrail(bool isShown) => weaponTrails.Show(isShown && m_leader > 0);
}
