using Engine;

namespace ContentBuilder;

/// <summary>
/// Checks the possessions of a new player, "server/newplayer.json". With wrong ones no new player could enter the game, which authors with
/// a saved game would not notice.
/// </summary>
internal static class NewPlayerCheck
{
    /// <summary>Number of corps in a line-up.</summary>
    private const int Places = 12;

    /// <summary>Parts of a saved game that the server creates during play.</summary>
    private static readonly string[] LaterParts = ["lastId", "retiredCorps", "world"];

    /// <exception cref="InvalidContentException">The file has wrong values.</exception>
    public static void Run(IReadOnlyList<SourceFile> sources)
    {
        if (Find("newplayer") is not { } player || Find("keptplayer") is not { } example)
            return;
        var errors = new ErrorCollector();
        Compare(player, example, errors);
        errors.Try(() => player["firstCorps"]);
        if (player.Find("places") is { } places && places.Items.Count != Places)
            errors.Add([places.Error($"\"places\" must have {Places} items").Message]);
        var taken = new HashSet<int>();
        foreach (var corps in player.Find("firstCorps")?.Items ?? [])
            errors.Try(() => CheckPlace(corps["place"], taken));
        errors.ThrowIfAny();

        DataFileNode? Find(string name) => sources.FirstOrDefault(s => s.Path == $"server/{name}.json")?.ReadData();
    }

    private static void CheckPlace(DataFileNode place, HashSet<int> taken)
    {
        if (place.Integer is < 1 or > Places)
            throw place.Error($"\"place\" must be from 1 to {Places}, not {place.Integer}");
        if (!taken.Add(place.Integer))
            throw place.Error($"another corps already has the place {place.Integer}");
    }

    /// <summary>
    /// Compares the types of values with an example, whose format "server/keptplayer.json" explains. Members with a "?" are optional only
    /// in the games of players who began before they existed.
    /// </summary>
    private static void Compare(DataFileNode value, DataFileNode example, ErrorCollector errors)
    {
        errors.Try(() => CheckType(value, example));
        if (value.Kind != example.Kind)
            return;
        if (example.Kind == DataFileNodeKind.List)
            foreach (var item in value.Items)
                Compare(item, example.Items[0], errors);
        foreach (var member in example.Kind == DataFileNodeKind.Group ? example.Items : [])
            if (member.Key.TrimEnd('?') is var name && value.Find(name) is { } given)
                Compare(given, member, errors);
            else if (!LaterParts.Contains(name))
                errors.Add([value.Error($"\"{name}\" is missing").Message]);
    }

    private static void CheckType(DataFileNode value, DataFileNode example) => _ = example.Kind switch
    {
        DataFileNodeKind.Number when example.Number % 1f == 0f => value.Integer,
        DataFileNodeKind.Number => value.Number,
        DataFileNodeKind.Text => value.Text,
        _ when value.Kind == example.Kind => (object)value,
        DataFileNodeKind.List => throw value.Error($"\"{value.Key}\" must be a list: [ … ]"),
        _ => throw value.Error($"\"{value.Key}\" must be a group: {{ … }}"),
    };
}
