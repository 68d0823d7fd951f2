namespace GameHost;

/// <summary>Shortcuts to managers that may be needed before anything else has added them. They are created on first access.</summary>
public static class InstanceManager
{
    public static LoomManager Loom => Facade.AddManager<LoomManager>(ManagerName.Loom);

    public static LuaManager Lua => Facade.AddManager<LuaManager>(ManagerName.Lua);

    public static UrlManager Url => Facade.AddManager<UrlManager>(ManagerName.Url);

    public static ConfigManager Config => Facade.AddManager<ConfigManager>(ManagerName.Config);

    public static CopyDataManager CopyData => Facade.AddManager<CopyDataManager>(ManagerName.CopyDataManager);
}
