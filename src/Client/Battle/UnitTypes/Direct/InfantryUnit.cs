using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Foot soldiers without an army kind. Their healing and attack bonus depend on their hit points, and clip events can fire a light
/// projectile at the enemy's energy tower.
/// </summary>
public abstract class InfantryUnit : SoldierBase
{
    private const float LightAngle = 90f;
    private const float LightSpeed = 40f;

    private static readonly Vector3 LaunchOffset = new(0f, 4.46f, 0f);
    private static readonly Vector3 TowerTop = new(0f, 7f, 0f);

    protected InfantryUnit() => UpdateResult = AddAbility(new HpConditionalPassivesAbility()).UpdateEnabled;

    protected static CombatBehaviourProfile OnFoot { get; } =
        new() { Regenerates = true, KeepsDeathReaction = true, ShowsVisualEffects = true };

    private CBuilding? Tower => BFLogic.m_BuildingManager?.GetTargetBuilding(EBuildingType.EnergyTower, CampIds.Enemy);

    public override void ProjectAtkCallBack() => Tower?.PlayHitEffect();

    /// <summary>Event handler of animation clips: fires a light at the energy tower. The event's object is its template.</summary>
    public void SetProjectileEx(AnimationEvent clipEvent)
    {
        if (clipEvent.Object is not Template light || Tower is not { } tower)
            return;
        BattlePrefabManager.Instance.GetBattleExPoolObjectToOutScreen(light.Name)
            ?.CreateOneBullet(this, LaunchOffset, tower.Owner.Position + TowerTop, LightAngle, LightSpeed, light.Name);
    }

    /// <summary>Event handler of animation clips: changes the figure to its death colour.</summary>
    public void DeadColorChange() => GetShaderColorController()?.SetColorChange(EColorType.EDeadColor);
}
