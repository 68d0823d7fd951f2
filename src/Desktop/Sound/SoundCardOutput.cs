using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Lets the sound card play what the mixer adds up. A machine without one stays silent.</summary>
internal sealed unsafe partial class SoundCardOutput : IDisposable
{
    private const int Rate = 48000;

    /// <summary>The card's thread calls a function without an owner, so the one mixer is found here.</summary>
    private static Mixer? activeMixer;

    private readonly AudioStream stream;

    public SoundCardOutput()
    {
        SilenceAlsaErrors();
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (!Raylib.IsAudioDeviceReady())
            return;
        activeMixer = new Mixer(Rate);
        stream = Raylib.LoadAudioStream(Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    /// <summary>Null without a sound card.</summary>
    public ISoundOutput? Output => activeMixer;

    public void Dispose()
    {
        if (activeMixer is null)
            return;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
        activeMixer = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* samples, uint frames) => activeMixer?.Mix(new Span<float>(samples, (int)frames * 2));

    /// <summary>Linux' sound library writes a page of complaints to the console for a machine that has no sound card.</summary>
    private static void SilenceAlsaErrors()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            SetErrorHandler(&IgnoreAlsaError);
        }
        catch (DllNotFoundException)
        {
            // Then nobody complains either.
        }
    }

    /// <summary>The library hands over a message and its values besides, which nobody reads.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void IgnoreAlsaError(byte* file, int line, byte* function, int error, byte* format)
    {
    }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);
}
