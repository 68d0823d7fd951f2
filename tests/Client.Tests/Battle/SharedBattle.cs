using GameHost;

/// <summary>
/// One game for all tests of a class, as its fixture. Each test restarts the battle, as a player can. This suits tests that only place
/// soldiers; a test that changes scripts, player data or global state needs a game of its own.
/// </summary>
public sealed class SharedBattle : IDisposable
{
    private TestBattle? battle;
    private BattleManager? director;

    public void Dispose()
    {
        battle?.IsShared = false;
        battle?.Dispose();
    }

    /// <summary>Returns the battle in its deployment phase. A class must always request the same armies.</summary>
    /// <param name="shared">Null starts a separate game.</param>
    internal static TestBattle Start(SharedBattle? shared, int[] own, int[] enemy)
    {
        if (shared is null)
            return new TestBattle(own, enemy);
        if (!shared.CanRestart())
            shared.battle = new TestBattle(own, enemy) { IsShared = true };
        shared.director = shared.battle!.Director;
        return shared.battle;
    }

    /// <summary>
    /// Restarts the battle if possible. Otherwise a test has entered another battle or has failed, and the game is closed.
    /// </summary>
    private bool CanRestart()
    {
        battle?.TakeErrors();
        try
        {
            if (battle is not null && battle.Director == director)
            {
                battle.Restart();
                return true;
            }
        }
        catch (Exception exception) when (exception is InvalidOperationException or TimeoutException or Lua.ScriptException)
        {
            battle!.TakeErrors();
        }
        Dispose();
        return false;
    }
}
