using Engine;

namespace GameHost;

/// <summary>
/// Gets a soldier on who walks and comes nowhere. First he puts his shoulder to the friends in his way. If that does not help he
/// stands for a moment, in which the others can walk around him. Fails while he walks, runs while he stands, and succeeds when he
/// may try again.
/// </summary>
public sealed class HeroMindsJams : SoldierTask
{
    /// <summary>Who has run into a rock needs so long to turn to the way around it.</summary>
    private const float TimeToTurn = 0.5f;

    /// <summary>Hemmed in he may run at full speed, and yet be back after so many seconds.</summary>
    private const float TimeForRound = 2f;

    /// <summary>Seconds over which it is judged whether he runs on the spot.</summary>
    public float Patience = 0.4f;

    /// <summary>He stands between this and twice as many seconds, so that neighbours do not set out together.</summary>
    public float Pause = 0.6f;

    private Headway onTheSpot, inCircles;
    private bool wentAround;
    private float waitLeft;

    protected override void Begin() => waitLeft = 0f;

    protected override TreeStatus Act()
    {
        if (waitLeft > 0f)
            return (waitLeft -= Time.Delta) > 0f ? TreeStatus.Running : TreeStatus.Success;
        var runsOnTheSpot = RunsOnTheSpot();
        if (runsOnTheSpot && Steering.IsShouldering)
        {
            Steering.Stop();
            waitLeft = Util.Random(Pause, 2f * Pause);
            return TreeStatus.Running;
        }
        if (runsOnTheSpot || RunsInCircles())
            Steering.IsShouldering = true;
        return TreeStatus.Failure;
    }

    private bool RunsOnTheSpot()
    {
        var goesAround = Steering.WayAround is not null;
        var turnsAside = goesAround && !wentAround;
        wentAround = goesAround;
        if (!turnsAside && Steering.GetIsOpenAIFind())
            return onTheSpot.IsStuck(Unit, Patience);
        onTheSpot.Begin(Unit, turnsAside ? TimeToTurn : 0f);
        return false;
    }

    private bool RunsInCircles()
    {
        if (Steering.GetIsOpenAIFind())
            return inCircles.IsStuck(Unit, TimeForRound);
        inCircles.Begin(Unit);
        return false;
    }
}
