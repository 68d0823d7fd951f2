using Engine;
using GameHost;
using Zaro;

/// <summary>Where the monkey has been, and how often it has come there.</summary>
internal sealed class VisitLog
{
    /// <summary>Each kind of sight, and how to tell which one is before the eyes; "" for none.</summary>
    private static readonly (string Kind, Func<string> Name)[] Kinds =
    [
        ("screen", () => Screen),
        ("window", () => Screen == "" ? "" : Window),
        ("scene", () => Game.Current.Scenes.ActiveName),
        ("floor", () => Screen == "Floor" ? $"{Dungeon.Data.GetCurrentFloor()}" : ""),
        ("battle", () => Screen == "Fight" ? BattleKind : ""),
        ("result", () => Screen == "Result" ? BattleKind : ""),
    ];

    private readonly Dictionary<string, string> last = [];

    /// <summary>The name of the screen that is open; "" between two.</summary>
    public static string Screen =>
        ZaroClient.app is not null && InstanceManager.Lua.CallFunction("Screens.Shown") is [UiObject view] ? view.Name : "";

    public static string Window => Game.Current.Ui.Children.OfType<UiWindow>().FirstOrDefault()?.Content?.Name ?? "";

    public Dictionary<(string Kind, string Name), int> Visits { get; } = [];

    private static string BattleKind
    {
        get
        {
            using var battle = InstanceManager.Lua.GetLuaTable("Battle.Current");
            return $"{battle?["kind"]}";
        }
    }

    public void RecordVisit()
    {
        foreach (var (kind, look) in Kinds)
        {
            var name = look();
            if (name != "" && name != last.GetValueOrDefault(kind))
                Visits[(kind, name)] = Visits.GetValueOrDefault((kind, name)) + 1;
            last[kind] = name;
        }
    }
}
