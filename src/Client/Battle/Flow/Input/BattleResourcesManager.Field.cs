using Engine;

namespace GameHost;

/// <summary>
/// Settings of the field that come from a monster group: terrain, buildings, traps, deployment slots and victory condition.
/// </summary>
public sealed partial class BattleResourcesManager
{
    /// <summary>Deployment slots of both armies, on which the troops stand before the fight.</summary>
    public DeploymentSlots DeploymentSlots { get; private set; } = new(null, null);

    /// <summary>Sets the parents of the deployment slots in a new scene.</summary>
    public void OnLoadingEmbattleObject(SceneObject? myObject, SceneObject? oppObject)
    {
        DeploymentSlots.Board.RemoveEffect();
        DeploymentSlots = new DeploymentSlots(myObject, oppObject);
    }

    /// <summary>Loads the field settings with these ids.</summary>
    public void OnLoadingMapData(int mapid, int tdot, int ambush, int condition)
    {
        if (Config.GetMilitaryDeploymentInfo(Math.Max(tdot, 1)) is { } layout)
            DeploymentSlots.ApplyLayout(layout);
        AmbushInfo = Config.GetAmbushInfo(ambush);
        m_BuildingsData = Config.GetBuildingsData(Math.Max(mapid, 1));
        m_BattleMap = Config.GetBattleMapInfo(Math.Max(mapid, 1));
        m_BattleVictoryCondition = Config.GetBattleVictoryCondition(condition);
        InstanceManager.Lua.DoString($"GlobalFunc:SetBattleVictoryConditionID({condition})");
    }

    /// <summary>Replaces the traps on the field. A trap without a template is skipped.</summary>
    public void OnLoadingAmbushData(SceneObject? ambushManager)
    {
        RemoveTraps();
        if (AmbushInfo is null || ambushManager is null)
            return;
        foreach (var plan in AmbushInfo.Ambush_Kid_Dic.Values)
        {
            plan.key = $"{plan.sid}/{AmbushDic.Count}";
            if (plan.Instantiate(plan.modeidPath, ambushManager)?.GetOrAdd<CAmbush>() is not { } trap)
                continue;
            trap.SetData(plan);
            AmbushDic[plan.key] = trap;
        }
    }

    private void RemoveTraps()
    {
        foreach (var trap in AmbushDic.Values)
            Game.Current.Objects.Destroy(trap.Owner);
        AmbushDic.Clear();
    }
}
