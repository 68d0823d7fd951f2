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

    /// <summary>Whether the army is on a floor and no other is being entered.</summary>
    public static bool IsOnFloor =>
        TestPlayerInput.Find("Floor") is not null && InstanceManager.Lua.CallFunction("Campaign.IsEntering") is [false];

    /// <summary>Whether the army stands on walkable ground, or close enough to step onto it.</summary>
    public static bool CanWalk => Game.Current.Navigation.FindNearest(Map.GetRolePosition(), 2f, CopyMapManager.RoleAreaMask, out _);

    /// <summary>The node that the arrow on the ground points to; null if there is no arrow.</summary>
    public static int? ArrowTarget => Data.DicArrowTarget.TryGetValue(1, out var arrow) ? arrow.checkList.Single().posId : null;

    public static void Enter()
    {
        InstanceManager.Lua.DoString("Campaign.Enter()");
        RealTime.RunUntil(() => IsOnFloor);
    }

    public static Vector3 PlaceOf(int node) => InstanceManager.Config.getBaseDnfRdmNodeCfgDicById(node)!.vecPostion;

    /// <summary>Returns the object of a node, and waits until its ring is loaded.</summary>
    public static SceneObject ObjectOf(int node)
    {
        RealTime.RunUntil(() => Nodes.GetCopyItemObj(node) is not null);
        return Nodes.GetCopyItemObj(node)!;
    }

    /// <summary>Sends the army to a node, at high speed.</summary>
    public static void Send(int node)
    {
        Time.Scale = 20f;
        var position = ObjectOf(node).Position;
        Map.MoveAndTrigger(position.X, position.Z, $"{node}");
    }

    /// <summary>The message that a client would send for a victory in the battle with this number.</summary>
    public static (string Result, string Check) Victory(int battleRandom) => Result(battleRandom, winner: 1);

    public static (string Result, string Check) Result(int battleRandom, int winner)
    {
        var key = (long)ServerTables.Read("keys.json")["resultKey"]!;
        var signed = $"{long.Parse($"7{winner}{battleRandom}1") ^ key}";
        return ($"7,{winner}", Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(signed))));
    }
}
