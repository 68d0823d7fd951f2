using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Settings that speed up software rendering on Linux machines without a graphics card.</summary>
internal static unsafe partial class SoftwareRenderingTuning
{
    private const int TrimThreshold = -1;
    private const int TopPad = -2;
    private const int MapThreshold = -3;
    private const int RetainedMemory = 512 << 20;

    private const uint RendererName = 0x1F01;

    /// <summary>Parts of the renderer names by which OpenGL reports that it draws in software, without a graphics card.</summary>
    private static readonly string[] SoftwareRenderers = ["llvmpipe", "softpipe", "Basic Render"];

    private static readonly delegate* unmanaged[Cdecl]<void> Flush = (delegate* unmanaged[Cdecl]<void>)FindFunction("glFlush");

    private static readonly delegate* unmanaged[Cdecl]<uint, nint> GetString =
        (delegate* unmanaged[Cdecl]<uint, nint>)FindFunction("glGetString");

    /// <summary>Whether this machine draws without a graphics card. Valid once the window is open.</summary>
    public static bool UsesSoftwareRenderer => GetString is not null && Marshal.PtrToStringUTF8(GetString(RendererName)) is { } name
        && SoftwareRenderers.Any(renderer => name.Contains(renderer, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// Keeps freed memory in the process for later use. The software renderer allocates tens of megabytes for each frame and
    /// frees them at once, and getting them back from the system page by page takes longer than the drawing itself.
    /// </summary>
    public static void RetainMemory()
    {
        try
        {
            SetMemoryOption(MapThreshold, RetainedMemory);
            SetMemoryOption(TrimThreshold, RetainedMemory);
            SetMemoryOption(TopPad, 64 << 20);
        }
        catch (EntryPointNotFoundException)
        {
            // C libraries other than glibc do not have these options.
        }
    }

    /// <summary>
    /// Submits the draw commands so far to OpenGL, so that the software renderer's worker threads start while this thread submits the rest
    /// of the frame.
    /// </summary>
    public static void FlushEarly()
    {
        if (Flush is not null)
            Flush();
    }

    private static nint FindFunction(string name) =>
        NativeLibrary.TryLoad("libGL.so.1", out var library) && NativeLibrary.TryGetExport(library, name, out var function)
            ? function
            : 0;

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetMemoryOption(int option, int value);
}
