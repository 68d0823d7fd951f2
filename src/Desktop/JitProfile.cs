using System.Runtime;
using Engine;
using GameHost;

namespace Desktop;

/// <summary>
/// Much of a start, and of the first battle's first moments, goes into compiling. So each run notes what it has needed, and the next has
/// another core do that ahead. That core also compiles whatever has not been noted yet.
/// </summary>
public static class JitProfile
{
    public static void Start(string folder)
    {
        try
        {
            ProfileOptimization.SetProfileRoot(Directory.CreateDirectory(folder).FullName);
            ProfileOptimization.StartProfile("start");
            BackgroundJit.Start();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The game itself tells the player that it cannot write.
        }
    }

    /// <summary>Begins the second note with the first battle; later ones have nothing to add to it.</summary>
    public static void RecordFirstBattle(Game game)
    {
        game.Scenes.Loading += Note;

        void Note(int number)
        {
            if (number != (int)SceneName.Battle)
                return;
            ProfileOptimization.StartProfile("battle");
            game.Scenes.Loading -= Note;
        }
    }
}
