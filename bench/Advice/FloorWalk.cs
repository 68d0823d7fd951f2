using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// Waits until a player has something to decide, and leads his army over a floor: chooses the first answer of each dialog and fights all
/// battles on the way.
/// </summary>
internal sealed class FloorWalk(TestBattle game, SimulatedPlayer player, AdviceReader reader, AdvisedFights fights)
{
    private const float WalkingSpeed = 20f;

    /// <summary>Number of successive frames without any change after which the game waits for the player.</summary>
    private const int CalmFrames = 7;

    /// <summary>Sends the army to a node.</summary>
    public void GoTo(int node)
    {
        Dungeon.Send(node);
        FinishVisit(node);
    }

    /// <summary>
    /// Returns the node to which the player sees an arrow: one on the ground, which is hidden near the goal, or one above the goal.
    /// </summary>
    public static int? FindVisibleGoal()
    {
        var isArrowOnGround = Dungeon.Map.playerArm?.Child(DungeonArmyChildNames.Arrow) is { Active: true };
        var isArrowAbove = Dungeon.Data.DicArrowTarget.TryGetValue(1, out var target)
            && target.checkList[0].fxPathStr!.EndsWith("GuideArrow", StringComparison.Ordinal);
        return isArrowOnGround || isArrowAbove ? Dungeon.ArrowTarget : null;
    }

    /// <summary>Clicks the duty that is highlighted. Returns false if none is.</summary>
    public bool FollowDuty()
    {
        var row = Enumerable.Range(1, 4).FirstOrDefault(row => TestPlayerInput.Find($"Floor/duty{row}/chosen") is { Visible: true });
        if (row == 0)
            return false;
        TestPlayerInput.Touch($"Floor/duty{row}");
        FinishVisit(node: 0);
        return true;
    }

    /// <summary>Waits until the player has something to decide.</summary>
    public void AwaitCalm()
    {
        var calm = 0;
        game.Await(() => (calm = IsCalm() ? calm + 1 : 0) == CalmFrames);
    }

    private void FinishVisit(int node)
    {
        for (AwaitCalm(); ; AwaitCalm())
        {
            if (TestPlayerInput.Find("Dialog") is not null)
            {
                // Of a riddle's answers he chooses the right one.
                TestPlayerInput.Touch($"Dialog/answer{Math.Max(1, ServerTables.CorrectAnswer(node))}");
                game.Await(() => TestPlayerInput.Find("Dialog") is null);
            }
            else if (reader.Screen == "Deployment")
                fights.Fight();
            else
                return;
        }
    }

    private bool IsCalm()
    {
        if (TestPlayerInput.CanTouch("Dialog/answer1"))
            return true;
        return reader.Screen switch
        {
            "Deployment" => TestPlayerInput.CanTouch("Deployment/fight"),
            "Home" => TestPlayerInput.CanTouch("Home/battles") && !IsWaiting(),
            "Floor" => Dungeon.IsOnFloor && !IsWaiting() && HasArrived(),
            "" or "Fight" or "Result" => false,
            _ => true,
        };
    }

    private bool IsWaiting() => player.EvaluateText("Campaign.IsEntering() or Server.HasPendingRequest()") == "True";

    private static bool HasArrived()
    {
        if (CopyMapManager.Current is not { } map || !map.Exists() || map.performance_MapModelDic.Count > 0)
            return false;
        Time.Scale = WalkingSpeed;
        return map.selectObject.Count == 0 || map.playerArm?.Get<NavAgent>() is { IsStopped: true };
    }
}
