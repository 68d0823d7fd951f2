namespace Bench;

/// <summary>One of the battles that test a corps. Armies are corps ids by slot, with four slots to a rank from the front.</summary>
/// <param name="IsEven">Whether both sides have the same price, so that the result says something about the corps.</param>
internal sealed record BalanceBattle(Dictionary<int, int> TestedArmy, Dictionary<int, int> OpposingArmy, bool IsEven)
{
    private const int Militia = 101;
    private const int Front = 2;
    private const int Behind = 6;

    /// <summary>
    /// A plain corps of each army kind, and the opponent that replaces it in its own test, since a win against itself means nothing. All
    /// have the same price.
    /// </summary>
    private static readonly (int Id, int Substitute)[] StandardCorps = [(Militia, 103), (201, 203), (302, 304), (401, 402), (501, 504)];

    private static readonly int[] MixedSlots = [Front, 3, Behind, 7];

    /// <summary>
    /// The corps in these slots. The tested corps replaces the first or the third, which are different plain corps in each army.
    /// </summary>
    private static readonly int[][] MixedArmies =
    [
        [Militia, 201, 401, 501], [103, 302, 402, 506], [201, 103, 403, 501],
        [202, Militia, 501, 402], [302, 201, 405, 505], [303, 103, 408, 401],
    ];

    /// <summary>
    /// The battles of one corps: against each standard corps, then with an advantage and with a disadvantage, for abilities that need kills
    /// or losses.
    /// </summary>
    public static BalanceBattle[] ForCorps(CorpsInfo corps) =>
    [
        .. StandardCorps.Select(kind => kind.Id == corps.Id ? kind.Substitute : kind.Id).Select(opponent => corps.IsHelper
            ? new BalanceBattle(
                new() { [Front] = Militia, [Behind] = corps.Id }, new() { [Front] = Militia, [Behind] = opponent }, IsEven: true)
            : new BalanceBattle(new() { [Front] = corps.Id }, new() { [Front] = opponent }, IsEven: true)),
        new(new() { [1] = Militia, [2] = corps.Id, [3] = corps.Id, [6] = 401 }, new() { [2] = Militia, [7] = 401 }, IsEven: false),
        new(new() { [2] = Militia, [10] = corps.Id }, new() { [1] = 302, [2] = Militia, [3] = 201, [6] = 501 }, IsEven: false),
    ];

    /// <summary>
    /// Battles of a mixed army with this corps in place of a plain one, against the original army. Nothing else differs, so the winner
    /// shows which of the two corps is worth more.
    /// </summary>
    public static IEnumerable<BalanceBattle> MixedArmyBattles(CorpsInfo corps)
    {
        var slot = corps.FightsFromAfar ? Behind : Front;
        return MixedArmies
            .Select(army => MixedSlots.Zip(army).ToDictionary(one => one.First, one => one.Second))
            .Where(army => army[slot] != corps.Id)
            .Select(army => new BalanceBattle(new(army) { [slot] = corps.Id }, army, IsEven: true));
    }

    /// <summary>The battle as a Lua table.</summary>
    /// <param name="enemyExtras">Further entries of the enemy's army.</param>
    public string Definition(bool testedArmyIsEnemy, string enemyExtras = "")
    {
        var (own, enemy) = testedArmyIsEnemy ? (OpposingArmy, TestedArmy) : (TestedArmy, OpposingArmy);
        return $"{{ own = {{ {Army(own)} }}, enemy = {{ {Army(enemy)}, {enemyExtras} }}, seconds = 0 }}";

        static string Army(Dictionary<int, int> places) => string.Join(", ", places.Select(place => $"[{place.Key}] = {place.Value}"));
    }
}
