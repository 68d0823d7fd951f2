/*
 * Checks three independent helpers of a battle with plain calls: the intersection of a line and a
 * segment, the signature of a result, and the event list through which parts of a battle notify
 * each other.
 */
using System.Numerics;
using GameHost;
using Xunit;

/// <summary>Calculations of a battle that need no battlefield.</summary>
public sealed class BattleMathTests : HeadlessGame
{
    /// <summary>
    /// Expected for both coordinates if there is no intersection. The comparison works because
    /// Equals, unlike ==, treats NaN as equal to NaN.
    /// </summary>
    private const float No = float.NaN;

    /// <summary>
    /// The first two points define an endless line, the last two a bounded segment. The line
    /// through (0, 0) and (1, 1) would meet x = 3 at (3, 3), so a segment ending at (3, 2) misses
    /// it. Parallel and coinciding lines give no point either.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1, 1, 0, 4, 4, 0, 2, 2)] // outside the two points that define the line
    [InlineData(0, 0, 1, 1, 3, 0, 3, 5, 3, 3)]
    [InlineData(2, 0, 2, 1, 0, 4, 4, 0, 2, 2)]
    [InlineData(0, 0, 1, 0, 4, 0, 6, 2, 4, 0)] // at an end of the segment
    [InlineData(0, 0, 1, 1, 3, 0, 3, 2, No, No)]
    [InlineData(0, 0, 1, 1, 0, 1, 1, 2, No, No)]
    [InlineData(2, 0, 2, 1, 2, 0, 2, 5, No, No)]
    public void Line_segment_intersections_are_correct(
        float ax, float ay, float bx, float by, float sx, float sy, float ex, float ey, float x, float y) =>
        Assert.Equal(new Vector2(x, y), GroundLineMath.GetIntersection(new(ax, ay), new(bx, by), new(sx, sy), new(ex, ey)));

    [Fact]
    public void Results_are_signed_unless_their_numbers_overflow()
    {
        // 20090 is 14 * 5 * (37 + 250). At midnight hour and minute are zero, yet the salt must be
        // 30 + 500 = 530 and not 0.
        Assert.Equal(20090, BattleResultSignature.Salt(new DateTime(2020, 1, 1, 14, 5, 37, 250)));
        Assert.Equal(530, BattleResultSignature.Salt(new DateTime(2020, 1, 1, 0, 0, 30, 500)));
        // The hashed text joins 20090, 1, 77 and 1; the argument 0 leaves no digit in it.
        Assert.Equal(Util.md5("200901771"), BattleResultSignature.Sign(20090, 1, 77, 0, key: 1));
        Assert.Equal("", BattleResultSignature.Sign(1_000_000, 1, 123_456, 1_234_567_890, key: 1));
        Assert.Equal("", BattleResultSignature.Sign(20090, 1, -77, 5, key: 1));
    }

    [Fact]
    public void Battle_events_reach_listeners_by_payload_including_new_ones()
    {
        var (events, received) = (BattleEventsLister.Instance, new List<float>());
        events.RegisterEventsCallback(BattleEventsEnum.ETroopDead, () => received.Add(-1f));
        events.RegisterEventsCallback(BattleEventsEnum.ETroopDead,
            (float _) => events.RegisterEventsCallback(BattleEventsEnum.ETroopDead, Receive));
        // The listener without a parameter stays silent, as the payload is a float. The other one
        // adds Receive during each notification, and Receive hears that same number: once for 1,
        // twice for 2. Removing one registration and adding one again gives two for 3.
        events.NotifyEventsCallback(BattleEventsEnum.ETroopDead, 1f);
        events.NotifyEventsCallback(BattleEventsEnum.ETroopDead, 2f);
        events.UnRegisterEventsCallback(BattleEventsEnum.ETroopDead, Receive);
        events.NotifyEventsCallback(BattleEventsEnum.ETroopDead, 3f);
        events.ClearAllCallback();
        events.NotifyEventsCallback(BattleEventsEnum.ETroopDead, 4f);
        Assert.Equal([1f, 2f, 2f, 3f, 3f], received);

        void Receive(float number) => received.Add(number);
    }
}
