using System.Numerics;
using Engine;
using Lua;

namespace GameHost;

/// <summary>What scripts cannot do by themselves, or would do too slowly.</summary>
public static class LuaUtils
{
    private const long Megabyte = 1_000_000;

    /// <summary>The address that scripts ping when they know no better one.</summary>
    public static string IP = "127.0.0.1";

    /// <summary>The last result of <see cref="getGamePing"/>.</summary>
    public static float delayTime;

    // What the setters below were given last.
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

    /// <summary>Milliseconds to the server and back, or 4800 when no answer has come.</summary>
    public static float getGamePing() => delayTime = Ping.Value.TakeResult();

    public static string getGameUseedRamSize() => $"{HostMachine.UsedMemory / Megabyte}M";

    public static string getGameUnusedRamSize() => $"{HostMachine.ReservedMemory / Megabyte}M";

    public static string getGameUsedTotalRamSize() => $"{(HostMachine.UsedMemory + HostMachine.ReservedMemory) / Megabyte}M";

    public static void QuitApplication() => Game.Current.Application.Quit();

    /// <summary>
    /// Asks the servers for a newer game; <paramref name="callFunc"/> gets whether there is one, and why it is thought so.
    /// </summary>
    public static void checkGameVersionIsNeedUpdate(LuaFunction callFunc) =>
        new GameVersionCheck((isNeeded, reason) => callFunc.Notify(isNeeded, reason)).Start();

    /// <summary>Names the skills in the language that is set now.</summary>
    public static void refreshBattleSkillLanInfo() => BattleSkillsManager.Instance.refreshSkillLanInfo();

    /// <summary>A value of the account server's last reply, or an empty text.</summary>
    public static string GetAccountServiceValueByKey(string key) => InstanceManager.Url.GetServerDataValue(key);

    public static void ClearGameMemory() => Util.ClearMemory();
}
