using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Shows the effects of a soldier, and keeps track of them to be able to stop them. All come from the battle's pools, except the aura and
/// the counter mark. If a pool has no object, the effect is skipped without a message.
/// </summary>
public sealed partial class EffectManager : Component
{
    private const int WholeModel = (int)ROLE_EFFECT_BIND.ParticleView;

    /// <summary>Effects have their original size on a soldier of this height. On others they are scaled in proportion.</summary>
    private const float ReferenceHeight = 3f;

    private readonly SceneObject?[] binds = new SceneObject?[EffectName.Binds.Length];
    private SceneObject? particleBind, particleBuffBind;
    private CUnit? unit;

    private static BattlePrefabManager Pools => BattlePrefabManager.Instance;

    /// <summary>
    /// World scale of effects on this soldier. A local scale would count twice, because the bind points of a large
    /// model are already enlarged.
    /// </summary>
    private Vector3 SoldierScale => unit.Exists() ? new Vector3(unit.m_height / ReferenceHeight) : Vector3.One;

    /// <summary>Must be called each time the soldier is created or reused.</summary>
    public void init()
    {
        unit = Owner.Get<CUnit>();
        particleBind = Owner.Child(EffectName.Particle_View);
        particleBuffBind = Owner.Child(EffectName.Particle_View_Buff);
        for (var i = 0; i < binds.Length; i++)
            binds[i] = particleBind?.Child(EffectName.Binds[i].Path);
        bodyEffects.Clear();
        clipEffects.Clear();
        StopAllEnvironmentEffect();
        isPlayRestraintEffect = false;
        buffPartUserCount = 0;
        particleBuffBind?.Active = false;
    }

    /// <summary>
    /// Returns the node for a <see cref="ROLE_EFFECT_BIND"/>; for any other number that of the whole model. Null when the model lacks it.
    /// </summary>
    public SceneObject? GetBindTransform(int bind)
    {
        for (var i = 0; i < binds.Length; i++)
            if ((int)EffectName.Binds[i].Bind == bind)
                return binds[i];
        return particleBind;
    }

    public SceneObject? GetParticle_Buff_Bind() => particleBuffBind;

    /// <summary>Attaches an object to a bind point, and keeps its position in the world.</summary>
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

    /// <summary>Stops the effects of states, of the body or of the environment. Ignores other types.</summary>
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

    /// <summary>
    /// Returns the model's node for a bind point, given as the number of a <see cref="ROLE_EFFECT_BIND"/>. Returns the soldier itself if
    /// the model lacks it.
    /// </summary>
    private SceneObject NodeOf(int bind) => GetBindTransform(bind) ?? Owner;

    private void AttachEffect(SceneObject effect, int bind)
    {
        SetObjectBind(effect, bind);
        effect.LocalPosition = Vector3.Zero;
    }
}
