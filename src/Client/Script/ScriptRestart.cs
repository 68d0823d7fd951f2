using Engine;

namespace GameHost;

/// <summary>
/// Restarts the scripts of the running game after their files have changed, by an update or by an author. The new scripts log in again and
/// lead the player back to the city.
/// </summary>
internal static class ScriptRestart
{
    /// <summary>
    /// Removes everything that belongs to the old scripts, even a load that has not ended because of an error. Then starts the new ones,
    /// which open the login. If that fails, it throws, and the screen stays empty.
    /// </summary>
    public static void Run()
    {
        Game.Current.Objects.DestroySceneObjects();
        Facade.GetManager<LevelManager>(ManagerName.Level)!.UnDoLoadingHandler();
        Replace<LevelManager>(ManagerName.Level);
        Facade.GetManager<SlgObjectManager>(ManagerName.SlgObjManager)?.RemoveAllAsync();
        foreach (var view in Game.Current.Ui.Children.ToArray())
            view.Dispose();
        SoundController.Instance?.EndMusic();
        ForgetTables();
        InstanceManager.Lua.ReStart();
        foreach (var load in BattleTableLoader.LoadActions())
            load();
    }

    /// <summary>Discards everything that was read from old scripts and databases, and the old ground of the world map.</summary>
    private static void ForgetTables()
    {
        SQLite.CloseAll();
        Replace<ConfigManager>(ManagerName.Config);
        Facade.GetManager<ObjectPoolManager>(ManagerName.ObjectPool)?.DestroyAllObject();
        BattleSkillsManager.Current.Reset();
        BattleWarriorManager.Current.Reset();
        BattleTalkConfigData.Current.Reset();
        DynamicMonsterInfoManager.Current.Reset();
        BattleReliefTroopsManager.Current.Reset();
        CFormation.Current.Reset();
        SlgCamAreaCheckBehaviour.Cells.Reset();
        Build.TypeDict.Clear();
    }

    private static void Replace<T>(string manager) where T : Component, new()
    {
        Facade.RemoveManager(manager);
        Facade.AddManager<T>(manager);
    }
}
