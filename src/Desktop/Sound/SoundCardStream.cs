using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Plays the mixer's output directly on the sound card. Without one the game stays silent.</summary>
internal sealed unsafe partial class SoundCardStream : IDisposable
{
    /// <summary>The mixer that the sound card plays. Static, since the audio callback is an unmanaged function.</summary>
    private static Mixer? activeMixer;

    private readonly AudioStream stream;

    public SoundCardStream(Mixer mixer, int rate)
    {
        SilenceAlsaErrors();
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (!Raylib.IsAudioDeviceReady())
            return;
        activeMixer = mixer;
        stream = Raylib.LoadAudioStream((uint)rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    public void Dispose()
    {
        if (!Raylib.IsAudioDeviceReady())
            return;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
        activeMixer = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* samples, uint frames) => activeMixer?.Mix(new Span<float>(samples, (int)frames * 2));

    /// <summary>
    /// Keeps the sound library ALSA from printing its errors. It would print a page of them to the console on a
    /// machine without a sound card.
    /// </summary>
    private static void SilenceAlsaErrors()
    {
        try
        {
            SetErrorHandler(&IgnoreAlsaError);
        }
        catch (DllNotFoundException)
        {
            // No ALSA: nothing to silence.
        }
    }

    /// <summary>Error handler for ALSA that does nothing. Declared without the variadic arguments, which it does not read.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void IgnoreAlsaError(byte* file, int line, byte* function, int error, byte* format)
    {
    }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);
}
