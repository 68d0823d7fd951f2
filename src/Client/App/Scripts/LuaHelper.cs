using System.Text;
using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// Gives scripts access to the managers, which are null until the startup has added them, and to some functions for bytes.
/// </summary>
public static class LuaHelper
{
    public static Component? GetSoundManager() => Manager(ManagerName.Sound);

    public static VideoManager? GetVideoManager() => Facade.GetManager<VideoManager>(ManagerName.Video);

    public static Component? GetGameManager() => Manager(ManagerName.Game);

    public static Component? GetObjectPoolManager() => Manager(ManagerName.ObjectPool);

    public static Component? GetLevelManager() => Manager(ManagerName.Level);

    public static Component? GetRoleDataManager() => Manager(ManagerName.RoleDataManager);

    public static Component? GetCopyDataManager() => Manager(ManagerName.CopyDataManager);

    public static Component? GetCorpsDataManager() => Manager(ManagerName.CorpsDataManager);

    public static Component? GetEventDataManager() => Manager(ManagerName.EventDataManager);

    public static Component? GetWeaponDataManager() => Manager(ManagerName.WeaponDataManager);

    public static Component? GetGodsDataManager() => Manager(ManagerName.GodsDataManager);

    public static Component? GetConfigManager() => Manager(ManagerName.Config);

    public static Component? GetClientResPoolManager() => Manager(ManagerName.ClientResPool);

    public static Component? GetSlgObjectManager() => Manager(ManagerName.SlgObjManager);

    public static Component? GetCopyMapManager() => Manager(ManagerName.CopyMap);

    public static Component? GetAlarmClockManager() => Manager(ManagerName.AlarmClock);

    public static Component? GetDelegateDisposeManager() => Manager(ManagerName.DelegateDispose);

    public static UrlManager GetUrlManager() => InstanceManager.Url;

    public static BattlePrefabManager GetBattlePrefabManager() => BattlePrefabManager.Instance;

    public static BattleReliefTroopsManager GetBattleReliefTroopsManager() => BattleReliefTroopsManager.Instance;

    /// <summary>The host class with this name, for example to look for a component; null if there is none.</summary>
    public static Type? GetType(string name)
    {
        var client = typeof(LuaHelper).Assembly;
        return client.GetType(name) ?? client.GetType($"{nameof(GameHost)}.{name}") ?? typeof(Component).Assembly.GetType(name);
    }

    public static void OnCallLuaFunc(ByteBuffer buffer, LuaFunction? func)
    {
        func?.Notify(buffer);
        Log.Warning($"OnCallLuaFunc length:>>{buffer.Bytes.Length}");
    }

    public static void OnJsonCallFunc(string text, LuaFunction? func)
    {
        Log.Warning($"OnJsonCallback data:>>{text} lenght:>>{text.Length}");
        func?.Notify(text);
    }

    public static byte[] Utf8ToByte(string text) => Encoding.UTF8.GetBytes(text);

    public static string ByteToUtf8(byte[] bytes) => Encoding.UTF8.GetString(bytes);

    /// <summary>
    /// Copies <paramref name="len"/> bytes from index <paramref name="srcLen"/> of one array to index <paramref name="dstLen"/> of another.
    /// Both ranges must lie within the arrays.
    /// </summary>
    public static void ArrayCopy(byte[] srcdatas, long srcLen, byte[] dstdatas, long dstLen, long len) =>
        Array.Copy(srcdatas, srcLen, dstdatas, dstLen, len);

    private static Component? Manager(string name) => Facade.GetManager<Component>(name);
}
