/*
 * Holds keys for the dictionary in Facade, where adding and looking up a manager must use the same
 * text, case included. Each key needs its own value: AddManager casts whatever it finds under a
 * name to the requested type, so two manager types sharing one value would make that cast fail.
 */
namespace GameHost;

/// <summary>Names under which the managers are registered.</summary>
public static class ManagerName
{
    public const string Lua = "LuaManager";
    /// <summary>
    /// Facade keeps the same text in a constant of its own to find the host object, so changing
    /// this one does not change the host.
    /// </summary>
    public const string Game = "GameManager";
    public const string Timer = "TimeManager";
    public const string AlarmClock = "AlarmClock";
    public const string DelegateDispose = "DelegateDispose";
    public const string Sound = "SoundManager";
    public const string Video = "VideoManager";
    public const string Thread = "ThreadManager";
    public const string ObjectPool = "ObjectPoolManager";
    public const string ObjectLimitPool = "ObjectLimitManager";
    public const string SlgObjManager = "SlgObjectManager";
    public const string Config = "ConfigManager";
    public const string ClientResPool = "ClientResPoolManager";
    public const string CopyDataManager = "CopyDataManager";
    public const string RoleDataManager = "RoleDataManager";
    public const string CorpsDataManager = "CorpsDataManager";
    public const string WeaponDataManager = "WeaponDataManager";
    public const string GodsDataManager = "GodsDataManager";
    public const string EventDataManager = "EventDataManager";
    public const string Level = "LevelManager";
    public const string Loom = "Loom";
    public const string Url = "Url";

    /// <summary>Scripts look this name up, but nothing is registered under it: the stage scene keeps its manager to itself.</summary>
    public const string CopyMap = "CopyManager";
}
