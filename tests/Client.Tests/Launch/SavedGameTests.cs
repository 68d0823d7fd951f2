using System.Text.Json.Nodes;
using Engine;
using Xunit;

public sealed class SavedGameTests : IDisposable
{
    private readonly InstalledGame game = new(isUpdating: false);
    private readonly List<string> faults = [];

    public SavedGameTests() => Log.Written += Note;

    public void Dispose()
    {
        Log.Written -= Note;
        game.Dispose();
    }

    [Fact]
    public void A_save_of_a_version_that_has_more_opens_every_screen()
    {
        game.StartToHome();
        game.ChangeSavedPlayer(player =>
        {
            (player["heroInfo"]!["curHero"], player["role"]!["curHero"]) = (77, 77);
            player["heroInfo"]!["herosList"]!.AsArray().Add(77);
            player["weapons"]!.AsArray().Add(new JsonObject { ["id"] = 900, ["baseWeaponId"] = 88, ["lv"] = 5 });
        });
        game.StartToHome();
        foreach (var (building, screen) in new[] { ("chengbao", "Heroes"), ("weapons", "Weapons"), ("lineUp", "LineUp") })
        {
            Finger.Touch($"Home/{building}");
            RealTime.Until(() => Finger.CanTouch($"{screen}/header/back"));
            Finger.Touch($"{screen}/header/back");
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void A_player_whose_save_was_damaged_is_told_where_it_is_kept()
    {
        game.StartToHome();
        game.ChangeSavedPlayer(player => player["role"] = 0);
        game.Start();
        RealTime.Until(() => Finger.CanTouch("Connecting/retry"));
        Assert.Contains("data/players/guest.json.damaged-", Finger.Find("Connecting/state")!.Text);
        Finger.Touch("Connecting/retry");
        RealTime.Until(() => Finger.Find("Home") is not null);
        game.StartToHome();
    }

    private void Note(LogLine line)
    {
        if (line.Level == LogLevel.Error)
            lock (faults)
                faults.Add(line.Text);
    }
}
