using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// Without a graphics card the drawing library takes tens of megabytes for each frame and gives them back at once. The system
/// then hands them out page by page again, which takes longer than the drawing itself; so the process keeps them.
/// </summary>
internal static partial class FrameMemory
{
    private const int TrimThreshold = -1;
    private const int TopPad = -2;
    private const int MapThreshold = -3;
    private const int Kept = 512 << 20;

    public static void Keep()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            SetOption(MapThreshold, Kept);
            SetOption(TrimThreshold, Kept);
            SetOption(TopPad, 64 << 20);
        }
        catch (EntryPointNotFoundException)
        {
            // A system library without these options manages its memory in its own way.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
