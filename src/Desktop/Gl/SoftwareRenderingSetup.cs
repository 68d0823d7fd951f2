using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>What makes drawing fast on a Linux machine without a graphics card, where the processor's cores do it.</summary>
internal static unsafe partial class SoftwareRenderingSetup
{
    private const int TrimThreshold = -1;
    private const int TopPad = -2;
    private const int MapThreshold = -3;
    private const int RetainedMemory = 512 << 20;

    private const uint RendererName = 0x1F01;

    /// <summary>How the drawing libraries name themselves where the processor does their work.</summary>
    private static readonly string[] SoftwareRenderers = ["llvmpipe", "softpipe", "Basic Render"];

    private static readonly delegate* unmanaged[Cdecl]<void> Flush = (delegate* unmanaged[Cdecl]<void>)FindFunction("glFlush");

    private static readonly delegate* unmanaged[Cdecl]<uint, nint> GetString =
        (delegate* unmanaged[Cdecl]<uint, nint>)FindFunction("glGetString");

    /// <summary>Whether this machine draws without a graphics card. Known once the window is open.</summary>
    public static bool IsUsed => GetString is not null && Marshal.PtrToStringUTF8(GetString(RendererName)) is { } name
        && SoftwareRenderers.Any(renderer => name.Contains(renderer, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// The drawing library takes tens of megabytes for each frame and gives them back at once. The system then hands them out page
    /// by page again, which takes longer than the drawing itself; so the process keeps them.
    /// </summary>
    public static void RetainMemory()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            SetMemoryOption(MapThreshold, RetainedMemory);
            SetMemoryOption(TrimThreshold, RetainedMemory);
            SetMemoryOption(TopPad, 64 << 20);
        }
        catch (EntryPointNotFoundException)
        {
            // A system library without these options manages its memory in its own way.
        }
    }

    /// <summary>Lets the other cores begin with what was drawn so far, while this one goes on to describe the rest of the frame.</summary>
    public static void FlushEarly()
    {
        if (Flush is not null)
            Flush();
    }

    private static nint FindFunction(string name) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libGL.so.1", out var library)
            && NativeLibrary.TryGetExport(library, name, out var function)
            ? function
            : 0;

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetMemoryOption(int option, int value);
}
