/*
 * Changes the saved player between two starts of the same installation and checks how the game
 * copes. The first StartToHome has to come before ChangeSavedPlayer, since it creates the save to
 * be changed. Logged errors are collected, and the test of unknown content demands that there are
 * none.
 */
using System.Text.Json.Nodes;
using Engine;
using Xunit;

public sealed class SavedGameTests : IDisposable
{
    private readonly InstalledGame game = new(isUpdating: false);
    private readonly List<string> errors = [];

    public SavedGameTests() => Log.Written += Note;

    public void Dispose()
    {
        Log.Written -= Note;
        game.Dispose();
    }

    [Fact]
    public void Saves_with_unknown_content_open_every_screen()
    {
        game.StartToHome();
        game.ChangeSavedPlayer(player =>
        {
            (player["heroInfo"]!["curHero"], player["role"]!["curHero"]) = (77, 77);
            // Hero 77 is now the current one in two places and also owned, and a weapon refers to
            // base weapon 88, so several screens meet content they cannot look up.
            player["heroInfo"]!["herosList"]!.AsArray().Add(77);
            player["weapons"]!.AsArray().Add(new JsonObject { ["id"] = 900, ["baseWeaponId"] = 88, ["lv"] = 5 });
        });
        game.StartToHome();
        // A screen counts as opened once its back button can be touched, and going back makes the
        // next building reachable.
        foreach (var (building, screen) in new[] { ("chengbao", "Heroes"), ("weapons", "Weapons"), ("lineUp", "LineUp") })
        {
            TestPlayerInput.Touch($"Home/{building}");
            RealTime.RunUntil(() => TestPlayerInput.CanTouch($"{screen}/header/back"));
            TestPlayerInput.Touch($"{screen}/header/back");
        }
        Assert.Empty(errors);
    }

    [Fact]
    public void Players_are_told_where_a_damaged_save_is_kept()
    {
        game.StartToHome();
        // A number in place of the role object is valid JSON, but not a player that can be loaded.
        game.ChangeSavedPlayer(player => player["role"] = 0);
        // Start is used because this launch stops at the connecting screen and does not get home.
        game.Start();
        RealTime.RunUntil(() => TestPlayerInput.CanTouch("Connecting/retry"));
        Assert.Contains("data/players/guest.json.damaged-", TestPlayerInput.Find("Connecting/state")!.Text);
        // The retry has to succeed without the damaged save, and a further start must reach the
        // home screen as well.
        TestPlayerInput.Touch("Connecting/retry");
        RealTime.RunUntil(() => TestPlayerInput.Find("Home") is not null);
        game.StartToHome();
    }

    private void Note(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error)
            lock (errors)
                errors.Add(entry.Text);
    }
}
