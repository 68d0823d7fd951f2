using System.Globalization;

namespace Bench;

/// <summary>The results of one battle. A worker process sends them as a line of text.</summary>
/// <param name="Jammed">Soldiers who were stuck for at least <see cref="JamSeconds"/>.</param>
/// <param name="Longest">Longest time that a soldier was stuck, in seconds.</param>
/// <param name="OnTheSpot">Total time that soldiers ran in place, in seconds.</param>
/// <param name="LongestOnTheSpot">Longest time that one soldier did so without a break, in seconds.</param>
/// <param name="InsideFriends">Total time that pairs of friendly soldiers overlapped, in seconds.</param>
/// <param name="Shoved">Total distance that soldiers were pushed while attacking, in metres.</param>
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

    /// <summary>Parses a line of <see cref="ToString"/>; null for any other line.</summary>
    public static JamReport? Read(string line) => line.Split(' ') switch
    {
        ["battle", var number, var lineUp, var field, var jammed, "stuck", "longest", var longest, _, "running", "in", "place",
            var onTheSpot, _, var longestOnTheSpot, _, "overlapping", var insideFriends, _, "pushed", var shoved, _] =>
            new(int.Parse(number), Enum.Parse<LineUpOrder>(lineUp), field, int.Parse(jammed), Format(longest), Format(onTheSpot),
                Format(longestOnTheSpot), Format(insideFriends), Format(shoved)),
        _ => null,
    };

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"battle {Number} {LineUp} {Field} {Jammed} stuck longest {Longest:0.#} s running in place {OnTheSpot:0} s "
        + $"{LongestOnTheSpot:0.#} s overlapping {InsideFriends:0.#} s pushed {Shoved:0.#} m");

    private static float Format(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
