using GameHost;

/// <summary>
/// One game for all cases of a test class, which take it as a fixture. Each of them gets the battle anew, as a player does who begins it
/// again. It suits those who only put soldiers on the field; whoever changes the scripts, the player or what holds for all battles needs a
/// game of his own.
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

    /// <summary>The battle at its deployment. A class asks for the same armies every time.</summary>
    /// <param name="shared">Null for a game of one's own.</param>
    internal static TestBattle Start(SharedBattle? shared, int[] own, int[] enemy)
    {
        if (shared is null)
            return new TestBattle(own, enemy);
        if (!shared.CanRestart())
            shared.battle = new TestBattle(own, enemy) { IsShared = true };
        shared.director = shared.battle!.Director;
        return shared.battle;
    }

    /// <summary>Closes a game that is of no more use: a case has gone into another battle, or has failed and left it in disorder.</summary>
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
