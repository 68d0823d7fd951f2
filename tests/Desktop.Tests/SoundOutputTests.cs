/*
 * Checks the sound output against real sockets: a PulseAudio server that is killed and started
 * again, and a socket that accepts a connection but never replies. Both use paths in a temporary
 * folder of their own. The server writes what it plays to a pipe there, and WaitForSound reads
 * that pipe until something other than silence arrives.
 */
using System.Diagnostics;
using System.Net.Sockets;
using Desktop;
using Engine;
using Xunit;

public sealed class SoundOutputTests : IDisposable
{
    private const string PulseAudio = "/usr/bin/pulseaudio";

    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(60);

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    private string SocketPath => $"{folder}/socket";

    private string Address => $"unix:{SocketPath}";

    private string Speakers => $"{folder}/speakers";

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Sound_returns_when_the_server_is_restarted()
    {
        Assert.SkipUnless(File.Exists(PulseAudio), "PulseAudio is not installed.");
        using var game = new Game();
        var server = StartServer();
        // The output is disposed at the end of this block, while the second server still runs;
        // that server is stopped only afterwards.
        using (var output = new SoundOutput("Test", Address))
        {
            game.Sound.Output = output.Player;
            var source = new SceneObject("source").Add<AudioSource>();
            // One second of a constant quarter volume, 8192 of 32768. Looped, it leaves no silent
            // gap in which a wait could fail.
            source.Clip = new AudioClip([.. Enumerable.Repeat((short)8192, 100)], 1, 100);
            source.Loop = true;
            source.Play();
            WaitForSound();
            Stop(server);
            server = StartServer();
            // StartServer has removed the old pipe, so this sound can only come from the second
            // server.
            WaitForSound();
        }
        Stop(server);
    }

    /// <summary>A server that accepts the connection and never answers. The sound library alone would wait for half a minute.</summary>
    [Fact]
    public void Silent_server_delays_neither_the_start_nor_the_end()
    {
        using var server = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        server.Bind(new UnixDomainSocketEndPoint(SocketPath));
        // From here on the system queues connections, so the output can connect before Accept is
        // called on this same thread.
        server.Listen();
        var clock = Stopwatch.StartNew();
        var output = new SoundOutput("Test", Address);
        using var connection = server.Accept();
        output.Dispose();
        Assert.True(clock.Elapsed.TotalSeconds < 20, $"it took {clock.Elapsed.TotalSeconds:0} s");
    }

    /// <summary>
    /// Both files are deleted first because a killed server leaves them behind, and the old socket
    /// file would make the wait below end at once. Deleting a missing file does nothing.
    /// </summary>
    private Process StartServer()
    {
        File.Delete(SocketPath);
        File.Delete(Speakers);
        // The server stays in the foreground, so the returned process is the server itself and
        // Stop can kill it.
        var start = new ProcessStartInfo(PulseAudio)
        {
            ArgumentList =
            {
                "-n", "--daemonize=no", "--use-pid-file=no", "--exit-idle-time=-1", "--log-target=null",
                "-L", $"module-pipe-sink file={Speakers}", "-L", $"module-native-protocol-unix auth-anonymous=1 socket={SocketPath}",
            },
            Environment = { ["PULSE_RUNTIME_PATH"] = folder, ["PULSE_STATE_PATH"] = folder },
        };
        var server = Process.Start(start)!;
        Assert.True(SpinWait.SpinUntil(() => File.Exists(SocketPath), Timeout), "PulseAudio does not start.");
        return server;
    }

    private static void Stop(Process server)
    {
        server.Kill();
        server.WaitForExit();
        server.Dispose();
    }

    /// <summary>
    /// Silence is written as zero bytes, so a single other byte proves that there is sound. Each
    /// read takes up to 4096 bytes out of the pipe.
    /// </summary>
    private void WaitForSound()
    {
        using var speakers = File.OpenRead(Speakers);
        var samples = new byte[4096];
        for (var clock = Stopwatch.StartNew(); clock.Elapsed < Timeout;)
            if (speakers.Read(samples) is var count && samples.AsSpan(0, count).ContainsAnyExcept((byte)0))
                return;
        Assert.Fail("There is no sound.");
    }
}
