using Engine;

namespace Desktop;

/// <summary>
/// Plays the game's sounds on the desktop's sound server, or else directly on the sound card. All of it runs on a thread of its own, since
/// a sound server can take a minute to accept a connection.
/// </summary>
internal sealed class SoundOutput : IDisposable
{
    private const int Rate = 48000;

    /// <summary>Samples that are mixed at once: 10 ms in stereo.</summary>
    private const int BlockLength = Rate / 100 * 2;

    /// <summary>The window library plays a stream on the sound card at this volume. The sound server gets the same.</summary>
    private const float Volume = 0.6875f;

    private static readonly TimeSpan ReconnectInterval = TimeSpan.FromSeconds(1);

    /// <summary>Longest wait for the thread to end. A sound server that has stopped responding must not keep the game open.</summary>
    private static readonly TimeSpan CloseTimeout = TimeSpan.FromSeconds(2);

    private readonly Mixer mixer = new(Rate, TimeProvider.System);
    private readonly string title;
    private readonly string? server;
    private readonly ManualResetEvent closing = new(false);
    private readonly Thread thread;

    /// <param name="title">The name that the desktop's volume control shows.</param>
    /// <param name="server">Address of the sound server; null for the desktop's own.</param>
    public SoundOutput(string title, string? server = null)
    {
        this.title = title;
        this.server = server;
        thread = new Thread(Run) { Name = "Sound", IsBackground = true };
        thread.Start();
    }

    public ISoundPlayer Player => mixer;

    public void Dispose()
    {
        closing.Set();
        thread.Join(CloseTimeout);
    }

    private void Run()
    {
        if (PlayOnServer() || closing.WaitOne(0))
            return;
        using var card = new SoundCardStream(mixer, Rate);
        closing.WaitOne();
    }

    /// <summary>
    /// Plays until the game ends, and connects again whenever the server has been restarted. Returns false if there is no server.
    /// </summary>
    private bool PlayOnServer()
    {
        var hasPlayed = false;
        var samples = new float[BlockLength];
        do
        {
            using var stream = SoundServerStream.Open(server, title, Rate);
            if (stream is null && !hasPlayed)
                return false;
            hasPlayed = true;
            while (stream is not null && !closing.WaitOne(0))
            {
                mixer.Mix(samples);
                foreach (ref var sample in samples.AsSpan())
                    sample *= Volume;
                if (!stream.Write(samples))
                    break;
            }
        }
        while (!closing.WaitOne(ReconnectInterval));
        return true;
    }
}
