using System.Runtime;

namespace Desktop;

/// <summary>
/// A third of a start goes into compiling. So each start notes what it has needed, and the next has another core do that ahead.
/// </summary>
public static class WarmStart
{
    public static void Begin(string dataFolder)
    {
        ProfileOptimization.SetProfileRoot(Directory.CreateDirectory(dataFolder).FullName);
        ProfileOptimization.StartProfile("start.profile");
    }
}
