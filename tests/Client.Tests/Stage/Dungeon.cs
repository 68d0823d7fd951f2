using System.Numerics;
using System.Security.Cryptography;
using System.Text;
using Engine;
using GameHost;

/// <summary>The campaign of a running sample game, for tests and benchmarks.</summary>
internal static class Dungeon
{
    public static CopyDataManager Data => InstanceManager.CopyData;

    public static CopyMapManager Map => CopyMapManager.Current!;

    public static CopyManager Nodes => Map.Owner.Get<CopyManager>()!;

    public static long Coins => Facade.GetManager<RoleDataManager>(ManagerName.RoleDataManager)!.getRoleData().Coin;

    /// <summary>The army stands on a floor, and no other is being entered.</summary>
    public static bool IsOnFloor =>
        TestPlayerInput.Find("Floor") is not null && InstanceManager.Lua.CallFunction("Campaign.IsEntering") is [false];

    /// <summary>The army stands on ground, or so near to it that it steps there.</summary>
    public static bool CanWalk => Game.Current.Navigation.FindNearest(Map.GetRolePosition(), 2f, CopyMapManager.RoleAreaMask, out _);

    public static void Enter()
    {
        InstanceManager.Lua.DoString("Campaign.Enter()");
        RealTime.RunUntil(() => IsOnFloor);
    }

    public static Vector3 PlaceOf(int node) => InstanceManager.Config.getBaseDnfRdmNodeCfgDicById(node)!.vecPostion;

    /// <summary>Waits for its ring.</summary>
    public static SceneObject ObjectOf(int node)
    {
        RealTime.RunUntil(() => Nodes.GetCopyItemObj(node) is not null);
        return Nodes.GetCopyItemObj(node)!;
    }

    /// <summary>What the client would send for a victory in the battle of this number.</summary>
    public static (string Result, string Check) Victory(int battleRandom) => Result(battleRandom, winner: 1);

    public static (string Result, string Check) Result(int battleRandom, int winner)
    {
        var key = (long)ServerTables.Read("keys.json")["resultKey"]!;
        var signed = $"{long.Parse($"7{winner}{battleRandom}1") ^ key}";
        return ($"7,{winner}", Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(signed))));
    }
}
