using System.Runtime;
using Engine;
using GameHost;

namespace Desktop;

/// <summary>
/// Speeds up the start and the first battle, which spend much of their time in the JIT compiler. Each run records the methods that it
/// needs, and the next run compiles those on a background thread, followed by all other game code.
/// </summary>
public static class DotNetJitProfile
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
            // The game itself reports to the player that it cannot write.
        }
    }

    /// <summary>
    /// Records the methods that the first battle needs in a profile of its own, so that the next run compiles them in advance. Later
    /// battles need hardly any new methods.
    /// </summary>
    public static void RecordFirstBattle(Game game)
    {
        game.Scenes.Loading += OnSceneLoading;

        void OnSceneLoading(int number)
        {
            if (number != (int)SceneName.Battle)
                return;
            ProfileOptimization.StartProfile("battle");
            game.Scenes.Loading -= OnSceneLoading;
        }
    }
}
