using System.Globalization;

namespace Bench;

/// <summary>What was seen in one battle, and the line in which a worker tells it.</summary>
/// <param name="Jammed">Soldiers who were without headway for as long as <see cref="JamSeconds"/>.</param>
/// <param name="Longest">Seconds that a soldier was without headway, at most.</param>
/// <param name="OnTheSpot">Seconds that soldiers ran on the spot, all together.</param>
/// <param name="LongestOnTheSpot">Seconds that one of them did so without a break.</param>
/// <param name="InsideFriends">Seconds that soldiers were inside a friend, all pairs together.</param>
/// <param name="Shoved">Metres that soldiers were shoved while they struck, all together.</param>
internal sealed record JamReport(
    int Number, LineUpOrder LineUp, string Field, int Jammed, float Longest, float OnTheSpot, float LongestOnTheSpot, float InsideFriends,
    float Shoved)
{
    public const float TolerableSeconds = 5f;

    private const float JamSeconds = 15f;

    public static JamReport Create(JamBattle battle, JamDetector detector) => new(
        battle.Number, battle.LineUp, battle.Field, detector.StuckSeconds.Values.Count(seconds => seconds >= JamSeconds),
        detector.StuckSeconds.Values.DefaultIfEmpty().Max(), detector.SecondsRunningInPlace, detector.MaxSecondsRunningInPlace,
        detector.Slides.OverlapSeconds, detector.Slides.MetersPushed);

    /// <summary>Null for any other line.</summary>
    public static JamReport? Read(string line) => line.Split(' ') switch
    {
        ["battle", var number, var lineUp, var field, var jammed, _, "longest", var longest, _, "on", "the", "spot", var onTheSpot, _,
            var longestOnTheSpot, _, "inside", "friends", var insideFriends, _, "shoved", var shoved, _] =>
            new(int.Parse(number), Enum.Parse<LineUpOrder>(lineUp), field, int.Parse(jammed), Format(longest), Format(onTheSpot),
                Format(longestOnTheSpot), Format(insideFriends), Format(shoved)),
        _ => null,
    };

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"battle {Number} {LineUp} {Field} {Jammed} soldiers longest {Longest:0.#} s on the spot {OnTheSpot:0} s {LongestOnTheSpot:0.#} s "
        + $"inside friends {InsideFriends:0.#} s shoved {Shoved:0.#} m");

    private static float Format(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
