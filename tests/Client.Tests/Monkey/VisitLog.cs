using Engine;
using GameHost;
using Zaro;

/// <summary>Counts how often the monkey has reached each screen, window and scene.</summary>
internal sealed class VisitLog
{
    /// <summary>The kinds of places, each with a function that returns the current one; "" for none.</summary>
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

    /// <summary>The name of the open screen; "" while screens change.</summary>
    public static string Screen =>
        ZaroClient.app is not null && InstanceManager.Lua.CallFunction("Screens.CurrentView") is [UiObject view] ? view.Name : "";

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
