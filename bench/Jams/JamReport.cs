using System.Globalization;

namespace Bench;

/// <summary>The results of one battle. A worker process sends them as a line of text.</summary>
/// <param name="StuckSoldiers">Soldiers who were stuck for at least <see cref="JamSeconds"/>.</param>
/// <param name="MaxStuckSeconds">Longest time that a soldier was stuck, in seconds.</param>
/// <param name="SecondsRunningInPlace">Total time that soldiers ran in place, in seconds.</param>
/// <param name="MaxSecondsRunningInPlace">Longest time that one soldier did so without a break, in seconds.</param>
/// <param name="OverlapSeconds">Total time that pairs of friendly soldiers overlapped, in seconds.</param>
/// <param name="MetersPushed">Total distance that soldiers were pushed while attacking, in metres.</param>
internal sealed record JamReport(
    int Number, LineUpOrder LineUp, string Field, int StuckSoldiers, float MaxStuckSeconds, float SecondsRunningInPlace,
    float MaxSecondsRunningInPlace, float OverlapSeconds, float MetersPushed)
{
    public const float TolerableSeconds = 5f;

    private const float JamSeconds = 15f;

    public static JamReport Create(JamBattle battle, JamDetector detector) => new(
        battle.Number, battle.LineUp, battle.Field, detector.StuckSeconds.Values.Count(seconds => seconds >= JamSeconds),
        detector.StuckSeconds.Values.DefaultIfEmpty().Max(), detector.SecondsRunningInPlace, detector.MaxSecondsRunningInPlace,
        detector.Overlaps.OverlapSeconds, detector.Overlaps.MetersPushed);

    /// <summary>Parses a line of <see cref="ToString"/>; null for any other line.</summary>
    public static JamReport? Parse(string line) => line.Split(' ') switch
    {
        ["battle", var number, var lineUp, var field, var stuckSoldiers, "stuck", "longest", var maxStuckSeconds, _,
            "running", "in", "place", var secondsInPlace, _, var maxSecondsInPlace, _,
            "overlapping", var overlapSeconds, _, "pushed", var metersPushed, _] =>
            new(int.Parse(number), Enum.Parse<LineUpOrder>(lineUp), field, int.Parse(stuckSoldiers), ParseNumber(maxStuckSeconds),
                ParseNumber(secondsInPlace), ParseNumber(maxSecondsInPlace), ParseNumber(overlapSeconds), ParseNumber(metersPushed)),
        _ => null,
    };

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"battle {Number} {LineUp} {Field} {StuckSoldiers} stuck longest {MaxStuckSeconds:0.#} s "
        + $"running in place {SecondsRunningInPlace:0} s {MaxSecondsRunningInPlace:0.#} s "
        + $"overlapping {OverlapSeconds:0.#} s pushed {MetersPushed:0.#} m");

    private static float ParseNumber(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
