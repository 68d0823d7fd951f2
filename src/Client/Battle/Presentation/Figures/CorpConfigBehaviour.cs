using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Adapts a soldier's model to where it is shown: its size, its collider, and whether its components for battles are enabled.
/// </summary>
public sealed class CorpConfigBehaviour : Component
{
    private CorpType corpType;

    /// <summary>
    /// Original scale of the model, as its template defines it; null until it is first needed. Giants, for example, are enlarged humans.
    /// </summary>
    private Vector3? modelScale;

    /// <summary>Values by <see cref="CorpType"/>. Missing values change nothing.</summary>
    public List<Vector3> bipScaleList = [], colliderCenterList = [];

    /// <inheritdoc cref="bipScaleList"/>
    public List<float> colliderRadiusList = [];

    public enum CorpType
    {
        /// <summary>Dungeon floors.</summary>
        Copy = 0,
        Battle = 1,

        /// <summary>World map.</summary>
        Slg = 2,
        UI = 3,
    }

    public CapsuleCollider? UnitCapsuleCollider => field ??= Owner.Get<CapsuleCollider>();

    public void SetShowType(CorpType corpType)
    {
        this.corpType = corpType;
        if (Owner.Child(EffectName.Bip) is { } bones)
            bones.LocalScale = (modelScale ??= bones.LocalScale) * ValueForType(bipScaleList, Vector3.One);
        foreach (var part in Owner.Components.Where(c => c is AudioSource or UnitSoundManager or ShaderColorController or HpSliderPanel))
            part.Enabled = corpType == CorpType.Battle;
        SetCapsuleColliderEnabled(corpType is CorpType.Copy or CorpType.Battle);
        if (corpType == CorpType.UI)
            Owner.GetOrAdd<ShaderColorController_Show>().SetFresnelScale(0);
        Owner.Get<ShaderColorController_Show>()?.Enabled = corpType == CorpType.UI;
    }

    public void SetCapsuleColliderEnabled(bool isEnabled)
    {
        if (UnitCapsuleCollider is not { } collider)
            return;
        if (isEnabled)
            (collider.Centre, collider.Radius) =
                (ValueForType(colliderCenterList, collider.Centre), ValueForType(colliderRadiusList, collider.Radius));
        collider.Enabled = isEnabled;
    }

    private T ValueForType<T>(List<T>? values, T otherwise) => (uint)corpType < values?.Count ? values[(int)corpType] : otherwise;
}
