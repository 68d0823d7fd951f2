using Engine;

namespace GameHost;

/// <summary>
/// Stops a soldier who is running and gets nowhere. While he stands he is an obstacle that the others walk around, and that
/// loosens the jam. Fails while he makes headway, runs while he waits, and succeeds when he may try again.
/// </summary>
public sealed class HeroWaitsInJam : SoldierTask
{
    /// <summary>Who has run into a rock needs so long to turn to the way around it.</summary>
    private const float TimeToTurn = 0.5f;

    /// <summary>Seconds over which his headway is measured.</summary>
    public float Patience = 0.4f;

    /// <summary>He waits between this and twice as many seconds, so that neighbours do not set out together.</summary>
    public float Pause = 0.6f;

    private Headway headway;
    private bool wentAround;
    private float waitLeft;

    protected override void Begin() => waitLeft = 0f;

    protected override TreeStatus Act()
    {
        if (waitLeft > 0f)
            return (waitLeft -= Time.Delta) > 0f ? TreeStatus.Running : TreeStatus.Success;
        if (!IsStuck())
            return TreeStatus.Failure;
        Steering.Stop();
        waitLeft = Util.Random(Pause, 2f * Pause);
        return TreeStatus.Running;
    }

    private bool IsStuck()
    {
        var goesAround = Steering.WayAround is not null;
        var turnsAside = goesAround && !wentAround;
        wentAround = goesAround;
        if (!turnsAside && Steering.GetIsCurMoveType(MoveType.Normal_Move))
            return headway.IsStuck(Unit, Patience);
        headway.Begin(Unit, turnsAside ? TimeToTurn : 0f);
        return false;
    }
}
