using System.Globalization;

namespace Bench;

/// <summary>What was seen in one battle, and the line in which a worker tells it.</summary>
/// <param name="Jammed">Soldiers who were without headway for as long as <see cref="Jam"/>.</param>
/// <param name="Longest">Seconds that a soldier was without headway, at most.</param>
/// <param name="OnTheSpot">Seconds that soldiers ran on the spot, all together.</param>
/// <param name="LongestOnTheSpot">Seconds that one of them did so without a break.</param>
internal sealed record JamReport(
    int Number, LineUp LineUp, string Field, int Jammed, float Longest, float OnTheSpot, float LongestOnTheSpot)
{
    public const float Bearable = 5f;

    private const float Jam = 15f;

    public static JamReport Of(JamBattle battle, JamWatch watch) => new(
        battle.Number, battle.LineUp, battle.Field, watch.WithoutHeadway.Values.Count(seconds => seconds >= Jam),
        watch.WithoutHeadway.Values.DefaultIfEmpty().Max(), watch.OnTheSpot, watch.LongestOnTheSpot);

    /// <summary>Null for any other line.</summary>
    public static JamReport? Read(string line) => line.Split(' ') switch
    {
        ["battle", var number, var lineUp, var field, var jammed, _, "longest", var longest, _, "on", "the", "spot", var onTheSpot, _, var longestOnTheSpot, _] =>
            new(int.Parse(number), Enum.Parse<LineUp>(lineUp), field, int.Parse(jammed), Seconds(longest), Seconds(onTheSpot), Seconds(longestOnTheSpot)),
        _ => null,
    };

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"battle {Number} {LineUp} {Field} {Jammed} soldiers longest {Longest:0.#} s on the spot {OnTheSpot:0} s {LongestOnTheSpot:0.#} s");

    private static float Seconds(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
