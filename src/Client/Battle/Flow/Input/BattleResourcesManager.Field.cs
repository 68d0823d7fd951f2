using Engine;

namespace GameHost;

/// <summary>What an enemy group says of the field: its ground, its buildings, its traps, where the armies stand and who wins.</summary>
public sealed partial class BattleResourcesManager
{
    /// <summary>Where the two armies stand.</summary>
    public DeploymentFrames Frames { get; private set; } = new(null, null);

    public void OnLoadingEmbattleObject(SceneObject? myObject, SceneObject? oppObject)
    {
        Frames.Table.RemoveEffect();
        Frames = new DeploymentFrames(myObject, oppObject);
    }

    public void OnLoadingMapData(int mapid, int tdot, int ambush, int condition)
    {
        if (Config.GetMilitaryDeploymentInfo(Math.Max(tdot, 1)) is { } layout)
            Frames.Arrange(layout);
        AmbushInfo = Config.GetAmbushInfo(ambush);
        m_BuildingsData = Config.GetBuildingsData(Math.Max(mapid, 1));
        m_BattleMap = Config.GetBattleMapInfo(Math.Max(mapid, 1));
        m_BattleVictoryCondition = Config.GetBattleVictoryCondition(condition);
        InstanceManager.Lua.DoString($"GlobalFunc:SetBattleVictoryConditionID({condition})");
    }

    /// <summary>Lays the traps, in place of those before. One whose template is missing is left out.</summary>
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
