using System.Globalization;

namespace Bench;

/// <summary>What was seen in one battle, and the line in which a worker tells it.</summary>
/// <param name="Jammed">Soldiers who were without headway for as long as <see cref="Jam"/>.</param>
/// <param name="Longest">Seconds that a soldier was without headway, at most.</param>
/// <param name="OnTheSpot">Seconds that soldiers ran on the spot, all together.</param>
/// <param name="LongestOnTheSpot">Seconds that one of them did so without a break.</param>
/// <param name="InsideFriends">Seconds that soldiers were inside a friend, all pairs together.</param>
/// <param name="Shoved">Metres that soldiers were shoved while they struck, all together.</param>
internal sealed record JamReport(
    int Number, LineUp LineUp, string Field, int Jammed, float Longest, float OnTheSpot, float LongestOnTheSpot, float InsideFriends, float Shoved)
{
    public const float Bearable = 5f;

    private const float Jam = 15f;

    public static JamReport Of(JamBattle battle, JamWatch watch) => new(
        battle.Number, battle.LineUp, battle.Field, watch.WithoutHeadway.Values.Count(seconds => seconds >= Jam),
        watch.WithoutHeadway.Values.DefaultIfEmpty().Max(), watch.OnTheSpot, watch.LongestOnTheSpot,
        watch.Slides.InsideFriends, watch.Slides.Shoved);

    /// <summary>Null for any other line.</summary>
    public static JamReport? Read(string line) => line.Split(' ') switch
    {
        ["battle", var number, var lineUp, var field, var jammed, _, "longest", var longest, _, "on", "the", "spot", var onTheSpot, _,
            var longestOnTheSpot, _, "inside", "friends", var insideFriends, _, "shoved", var shoved, _] =>
            new(int.Parse(number), Enum.Parse<LineUp>(lineUp), field, int.Parse(jammed), Amount(longest), Amount(onTheSpot),
                Amount(longestOnTheSpot), Amount(insideFriends), Amount(shoved)),
        _ => null,
    };

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"battle {Number} {LineUp} {Field} {Jammed} soldiers longest {Longest:0.#} s on the spot {OnTheSpot:0} s {LongestOnTheSpot:0.#} s "
        + $"inside friends {InsideFriends:0.#} s shoved {Shoved:0.#} m");

    private static float Amount(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
