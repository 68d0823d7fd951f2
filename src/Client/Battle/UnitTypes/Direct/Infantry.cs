using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Of no army kind: they heal and rage by their hit points, and their clips can send a light to the energy tower.</summary>
public abstract class Infantry : UnitType
{
    private const float LightAngle = 90f;
    private const float LightSpeed = 40f;

    private static readonly Vector3 AboveHim = new(0f, 4.46f, 0f);
    private static readonly Vector3 TowerTop = new(0f, 7f, 0f);

    protected Infantry() => IsResultEnabled = Has(new HpThresholdGate()).IsResultEnabled;

    protected static CombatProfile OnFoot { get; } = new() { Regenerates = true, KeepsDeathReaction = true, ShowsCourse = true };

    private CBuilding? Tower => BFLogic.m_BuildingManager?.GetTargetBuilding(EBuildingType.EnergyTower, CampIds.Enemy);

    public override void ProjectAtkCallBack() => Tower?.PlayHitEffect();

    /// <summary>An event of his clips; its object names the light.</summary>
    public void SetProjectileEx(AnimationEvent sent)
    {
        if (sent.Object is not Template light || Tower is not { } tower)
            return;
        BattlePrefabManager.Instance.GetBattleExPoolObjectToOutScreen(light.Name)
            ?.CreateOneBullet(this, AboveHim, tower.Owner.Position + TowerTop, LightAngle, LightSpeed, light.Name);
    }

    /// <summary>An event of his clips.</summary>
    public void DeadColorChange() => GetShaderColorController()?.SetColorChange(EColorType.EDeadColor);
}
