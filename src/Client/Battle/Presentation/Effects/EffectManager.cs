using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Shows the effects of one soldier, and knows which of them are playing so that it can stop them. It owns none but his aura and his
/// marker: the others come from the battle's pools. An effect for which there is no object is not shown, and nobody is told.
/// </summary>
public sealed partial class EffectManager : Component
{
    private const int WholeModel = (int)ROLE_EFFECT_BIND.ParticleView;

    /// <summary>Effects are made for a soldier of this height.</summary>
    private const float ReferenceHeight = 3f;

    private readonly SceneObject?[] binds = new SceneObject?[EffectName.Binds.Length];
    private SceneObject? particleBind, particleBuffBind;
    private CUnit? unit;

    private static BattlePrefabManager Pools => BattlePrefabManager.Instance;

    /// <summary>A scale in the world: the bind points of a large figure are enlarged already.</summary>
    private Vector3 SoldierScale => unit.Exists() ? new Vector3(unit.m_height / ReferenceHeight) : Vector3.One;

    /// <summary>Called whenever the soldier begins a life.</summary>
    public void init()
    {
        unit = Owner.Get<CUnit>();
        particleBind = Owner.Child(EffectName.Particle_View);
        particleBuffBind = Owner.Child(EffectName.Particle_View_Buff);
        for (var i = 0; i < binds.Length; i++)
            binds[i] = particleBind?.Child(EffectName.Binds[i].Path);
        bodyEffectDic.Clear();
        actionEventDic.Clear();
        StopAllEnvironmentEffect();
        isPlayRestraintEffect = false;
        shaderHolders = 0;
        particleBuffBind?.Active = false;
    }

    /// <summary>
    /// The node of a <see cref="ROLE_EFFECT_BIND"/>; any other number is the model as a whole. Null when the model lacks it.
    /// </summary>
    public SceneObject? GetBindTransform(int bind)
    {
        for (var i = 0; i < binds.Length; i++)
            if ((int)EffectName.Binds[i].Bind == bind)
                return binds[i];
        return particleBind;
    }

    public SceneObject? GetParticle_Buff_Bind() => particleBuffBind;

    /// <summary>Hangs an object on a bind point, and leaves it where it is.</summary>
    public void SetObjectBind(SceneObject? obj, int bind) => obj?.SetParent(NodeOf(bind), keepWorld: true);

    public void StopAllEffect()
    {
        StopAllBodyEffect();
        StopAllStateEffect();
        StopAllActionEventEffect();
        StopAllEarlyWarningEffect();
        StopAllModeEffect();
        StopAllMomentEffect();
        StopAllEnvironmentEffect();
        RemoveEffect();
    }

    /// <summary>For states, effects on the body and those of the environment; other kinds go on.</summary>
    public void StopAllEffectByType(EffectType nType)
    {
        if (nType == EffectType.EStateBuffEffect)
            StopAllStateEffect();
        else if (nType == EffectType.EBodyEffect)
            StopAllBodyEffect();
        else if (nType == EffectType.EEnvironmentEffects)
            StopAllEnvironmentEffect();
    }

    protected override void OnFrame()
    {
        UpdateEnvironmentEffect();
        if ((auraMark ?? restraintMark) is not null && (!unit.IsAlive() || unit.Unit_Void()))
            RemoveEffect();
    }

    /// <summary>Where an effect goes: on the soldier himself when his model lacks the bind point.</summary>
    private SceneObject NodeOf(int bind) => GetBindTransform(bind) ?? Owner;

    private void AttachEffect(SceneObject effect, int bind)
    {
        SetObjectBind(effect, bind);
        effect.LocalPosition = Vector3.Zero;
    }
}
