using System.Numerics;
using Engine;
using Lua;

namespace GameHost;

/// <summary>Functions that scripts cannot implement themselves, or only too slowly.</summary>
public static class LuaUtils
{
    private const long Megabyte = 1_000_000;

    /// <summary>The address that scripts ping by default.</summary>
    public static string IP = "127.0.0.1";

    /// <summary>The last result of <see cref="getGamePing"/>.</summary>
    public static float delayTime;

    // Last arguments of the setters below.
    public static Vector3 m_posCache;
    public static Vector3 m_eaCache;
    public static Vector3 m_scaleCache;

    private static readonly PerGame<ServerPing> Ping = new(() => new ServerPing());

    public static void SetPos(SceneObject go, float x, float y, float z) => go.Position = m_posCache = new(x, y, z);

    public static void SetLocalPos(SceneObject go, float x, float y, float z) => go.LocalPosition = m_posCache = new(x, y, z);

    public static void SetEulerAngles(SceneObject go, float x, float y, float z) => go.EulerAngles = m_eaCache = new(x, y, z);

    public static void SetLocalEulerAngles(SceneObject go, float x, float y, float z) => go.LocalEulerAngles = m_eaCache = new(x, y, z);

    public static void SetLocalScale(SceneObject go, float x, float y, float z) => go.LocalScale = m_scaleCache = new(x, y, z);

    public static void SendGamePing(string address) => Ping.Value.Send(address);

    /// <summary>Round-trip time to the server in milliseconds, or 4800 if there has been no reply.</summary>
    public static float getGamePing() => delayTime = Ping.Value.ConsumeResult();

    public static string getGameUseedRamSize() => $"{SystemInfo.UsedMemory / Megabyte}M";

    public static string getGameUnusedRamSize() => $"{SystemInfo.ReservedMemory / Megabyte}M";

    public static string getGameUsedTotalRamSize() => $"{(SystemInfo.UsedMemory + SystemInfo.ReservedMemory) / Megabyte}M";

    public static void QuitApplication() => Game.Current.Application.Quit();

    /// <summary>
    /// Asks the servers for a newer version of the game. Reports to <paramref name="callFunc"/> whether it exists, and the reason.
    /// </summary>
    public static void checkGameVersionIsNeedUpdate(LuaFunction callFunc) =>
        new GameVersionCheck((isNeeded, reason) => callFunc.Notify(isNeeded, reason)).Start();

    /// <summary>Updates the names of the skills to the current language.</summary>
    public static void refreshBattleSkillLanInfo() => BattleSkillsManager.Instance.refreshSkillLanInfo();

    /// <summary>A value from the last response of the account server; empty if it is missing.</summary>
    public static string GetAccountServiceValueByKey(string key) => InstanceManager.Url.GetServerDataValue(key);

    public static void ClearGameMemory() => Util.ClearMemory();
}
