using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// A stream of stereo sound to a Linux desktop's sound server: PulseAudio, or PipeWire, which speaks the same protocol. The window library
/// could also play there, but it does not notice when the server is restarted, and then never finishes closing.
/// </summary>
internal sealed unsafe partial class SoundServerStream : IDisposable
{
    private const string Library = "libpulse-simple.so.0";
    private const int Playback = 1;
    private const int LittleEndianFloats = 5;
    private const uint Default = uint.MaxValue;

    /// <summary>
    /// Length of the sound that is sent ahead. With half of it, the sound often breaks up while an overloaded machine draws 3 to 5 frames a
    /// second. A higher priority of the thread would prevent that too, but players do not have the right to set one.
    /// </summary>
    private const double BufferSeconds = 0.1;

    private readonly nint connection;

    private SoundServerStream(nint connection) => this.connection = connection;

    /// <summary>Connects to a sound server, which can take a minute. Returns null if there is none.</summary>
    public static SoundServerStream? Open(string? server, string title, int rate)
    {
        var format = new SampleFormat(LittleEndianFloats, (uint)rate, 2);
        var buffer = new BufferSizes(Default, (uint)(rate * BufferSeconds) * 2 * sizeof(float), Default, Default, Default);
        try
        {
            var connection = Connect(server, title, Playback, null, title, format, 0, buffer, out _);
            return connection == 0 ? null : new SoundServerStream(connection);
        }
        catch (DllNotFoundException)
        {
            return null;
        }
    }

    /// <summary>Waits until the server has room for the samples, and sends them. Returns false if the connection is lost.</summary>
    public bool Write(ReadOnlySpan<float> samples) => Write(connection, samples, (nuint)samples.Length * sizeof(float), out _) >= 0;

    public void Dispose() => Free(connection);

    [LibraryImport(Library, EntryPoint = "pa_simple_new", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Connect(string? server, string program, int direction, string? device, string stream,
        in SampleFormat format, nint channels, in BufferSizes buffer, out int error);

    [LibraryImport(Library, EntryPoint = "pa_simple_write")]
    private static partial int Write(nint connection, ReadOnlySpan<float> samples, nuint bytes, out int error);

    [LibraryImport(Library, EntryPoint = "pa_simple_free")]
    private static partial void Free(nint connection);

    private readonly record struct SampleFormat(int Encoding, uint Rate, byte Channels);

    /// <summary>Sizes in bytes; the server chooses those that are <see cref="Default"/>.</summary>
    private readonly record struct BufferSizes(uint Maximum, uint Target, uint BeforeStart, uint Request, uint Recording);
}
