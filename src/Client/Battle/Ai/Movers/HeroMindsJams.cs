using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Gets a soldier on who walks and comes nowhere. First he puts his shoulder to the friends in his way. If that does not help he
/// stands for a moment, in which the others can walk around him. Whoever still does not get away lets nobody push him back any more.
/// Fails while he walks, runs while he stands, and succeeds when he may try again.
/// </summary>
public sealed class HeroMindsJams : PreparedTask
{
    /// <summary>Hemmed in he may run at full speed, and yet be back after so many seconds: he goes in circles.</summary>
    private const float TimeForRound = 1.3f;

    /// <summary>Whoever gets anywhere is by then this share of his way from where he was.</summary>
    private const float LeastInTime = 0.6f;

    /// <summary>Who tries for so many seconds and does not get so far away stands his ground.</summary>
    private const float LongestTry = 1.2f, Away = 2.5f;

    /// <summary>A slow soldier does not get that far even on open ground: this share of his way is enough.</summary>
    private const float AwayIfSlow = 0.8f;

    /// <summary>After so many seconds on the spot he pushes, and after twice as many he stops.</summary>
    public float Patience = 0.3f;

    /// <summary>He stands between this and twice as many seconds, so that neighbours do not set out together.</summary>
    public float Pause = 0.2f;

    private Headway untilPush, untilStop, inCircles;
    private float waitLeft;

    /// <summary>Where he has been trying for so many seconds, his pauses among them. It outlives his walks.</summary>
    private (Vector3 Place, float Seconds) attempt;

    protected override void Begin() => waitLeft = 0f;

    protected override TreeStatus Act()
    {
        if (waitLeft <= 0f && !Steering.GetIsOpenAIFind())
        {
            inCircles.Begin(Unit);
            return TreeStatus.Failure;
        }
        var away = MathF.Min(Away, AwayIfSlow * Unit.Attributes.GetSpeed_Update() * LongestTry);
        attempt = Vector3.Distance(Unit.Position, attempt.Place) > away
            ? (Unit.Position, 0f)
            : (attempt.Place, attempt.Seconds + Time.Delta);
        if (waitLeft > 0f)
            return Wait();
        Steering.Walk.StandsHisGround = attempt.Seconds > LongestTry;
        Steering.Walk.IsShouldering |= Steering.Walk.StandsHisGround;
        if (untilStop.IsStuck(Unit, 2f * Patience))
        {
            Steering.Stop();
            waitLeft = Util.Random(Pause, 2f * Pause);
            return TreeStatus.Running;
        }
        if (untilPush.IsStuck(Unit, Patience) | inCircles.IsStuck(Unit, TimeForRound, LeastInTime))
            Steering.Walk.IsShouldering = true;
        return TreeStatus.Failure;
    }

    private void SetOut()
    {
        untilPush.Begin(Unit);
        untilStop.Begin(Unit);
        inCircles.Begin(Unit);
    }

    private TreeStatus Wait()
    {
        if ((waitLeft -= Time.Delta) > 0f)
            return TreeStatus.Running;
        SetOut();
        Steering.Walk.IsShouldering = true;
        return TreeStatus.Success;
    }
}
