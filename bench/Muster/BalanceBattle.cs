namespace Bench;

/// <summary>One of the battles that every corps fights. Armies are corps by their places, four to a rank from the front.</summary>
/// <param name="IsEven">Both sides have cost the same, so that winning says something.</param>
internal sealed record BalanceBattle(Dictionary<int, int> Side, Dictionary<int, int> Opponents, bool IsEven)
{
    private const int Militia = 101;
    private const int Front = 2;
    private const int Behind = 6;

    /// <summary>
    /// A plain corps of each army kind, and whom that corps meets itself: to beat one's likes says nothing. All have the same price.
    /// </summary>
    private static readonly (int Usual, int StandIn)[] StandardCorps = [(Militia, 103), (201, 203), (302, 304), (401, 402), (501, 504)];

    private static readonly int[] MixedPlaces = [Front, 3, Behind, 7];

    /// <summary>Who stands there. The first or the third gives up his place, and is another plain corps in each army.</summary>
    private static readonly int[][] MixedArmies =
    [
        [Militia, 201, 401, 501], [103, 302, 402, 506], [201, 103, 403, 501],
        [202, Militia, 501, 402], [302, 201, 405, 505], [303, 103, 408, 401],
    ];

    /// <summary>Against each standard corps; then with the odds for it, and against it, for what waits for kills and for losses.</summary>
    public static BalanceBattle[] ForCorps(CorpsInfo corps) =>
    [
        .. StandardCorps.Select(kind => kind.Usual == corps.Id ? kind.StandIn : kind.Usual).Select(opponent => corps.IsHelper
            ? new BalanceBattle(new() { [Front] = Militia, [Behind] = corps.Id }, new() { [Front] = Militia, [Behind] = opponent },
            IsEven: true)
            : new BalanceBattle(new() { [Front] = corps.Id }, new() { [Front] = opponent }, IsEven: true)),
        new(new() { [1] = Militia, [2] = corps.Id, [3] = corps.Id, [6] = 401 }, new() { [2] = Militia, [7] = 401 }, IsEven: false),
        new(new() { [2] = Militia, [10] = corps.Id }, new() { [1] = 302, [2] = Militia, [3] = 201, [6] = 501 }, IsEven: false),
    ];

    /// <summary>
    /// A mixed army with this corps in the place of a plain one, against that army as it was: nothing else tells them apart, so the
    /// winner shows which of the two is worth more.
    /// </summary>
    public static IEnumerable<BalanceBattle> MixedArmyBattles(CorpsInfo corps)
    {
        var slot = corps.FightsFromAfar ? Behind : Front;
        return MixedArmies
            .Select(army => MixedPlaces.Zip(army).ToDictionary(one => one.First, one => one.Second))
            .Where(army => army[slot] != corps.Id)
            .Select(army => new BalanceBattle(new(army) { [slot] = corps.Id }, army, IsEven: true));
    }

    /// <summary>As the scripts write a battle.</summary>
    /// <param name="enemyExtras">What the enemy's army has beside its corps.</param>
    public string Definition(bool sideIsEnemy, string enemyExtras = "")
    {
        var (own, enemy) = sideIsEnemy ? (Opponents, Side) : (Side, Opponents);
        return $"{{ own = {{ {Army(own)} }}, enemy = {{ {Army(enemy)}, {enemyExtras} }}, seconds = 0 }}";

        static string Army(Dictionary<int, int> places) => string.Join(", ", places.Select(place => $"[{place.Key}] = {place.Value}"));
    }
}
