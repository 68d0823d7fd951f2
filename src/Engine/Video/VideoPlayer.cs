namespace Engine;

public enum VideoReport { ReadyToPlay, Started, FirstFrameReady, FinishedPlaying, Error }

/// <summary>
/// Plays a video in real time into a texture, with its sound. One that cannot be fetched or read is logged and reported as finished,
/// so that nobody waits for it.
/// </summary>
public sealed class VideoPlayer : Component
{
    private AudioSource speaker = null!;
    private string name = "";
    private Task<Movie>? opening;
    private Movie? movie;
    private FrameDecoder? decoder;
    private double position;
    private bool hasStarted;

    public event Action<VideoPlayer, VideoReport>? Reported;

    public bool Loops { get; set; }

    /// <summary>Also while it only waits for the video to arrive.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Null as long as no video is open.</summary>
    public bool? HasPictures => movie is null ? null : decoder is not null;

    public Texture? Picture => decoder?.Picture;

    /// <summary>Takes another video without starting it.</summary>
    /// <param name="videoName">What the log calls it.</param>
    /// <param name="fetch">Gives the file; it runs on a worker.</param>
    public void Open(string videoName, Func<Task<byte[]>> fetch)
    {
        Close();
        name = videoName;
        opening = Task.Run(async () => AviFile.Read(await fetch()));
    }

    /// <summary>Plays from the beginning.</summary>
    public void Play()
    {
        if (!IsPlaying && (movie is not null || opening is not null))
            (IsPlaying, hasStarted) = (true, false);
    }

    public void Stop()
    {
        IsPlaying = false;
        speaker.Stop();
    }

    protected internal override void OnCreate() => speaker = Owner.Add<AudioSource>();

    protected internal override void OnFrame()
    {
        try
        {
            if (opening is { IsCompleted: true })
                Take(opening.GetAwaiter().GetResult());
            else if (IsPlaying && movie is not null)
                Advance(movie);
        }
        catch (Exception failure)
        {
            Log.Error($"The video {name} cannot be played: {failure.Message}");
            Close();
            Report(VideoReport.Error);
            Report(VideoReport.FinishedPlaying);
        }
    }

    protected internal override void OnDestroyed() => Close();

    private void Close()
    {
        Stop();
        Game.Current.Objects.Destroy(Picture);
        (opening, movie, decoder) = (null, null, null);
    }

    private void Take(Movie opened)
    {
        (opening, movie, speaker.Clip) = (null, opened, opened.Sound);
        decoder = opened.Frames.Count > 0 ? new FrameDecoder(opened) : null;
        Report(VideoReport.ReadyToPlay);
    }

    private void Advance(Movie played)
    {
        if (!hasStarted)
        {
            Start();
            return;
        }
        position += Time.RealDelta;
        if (position < played.Seconds)
        {
            decoder?.Ask(Math.Min((int)(position * played.FramesPerSecond), played.Frames.Count - 1));
        }
        else if (Loops)
        {
            Rewind();
        }
        else
        {
            Stop();
            Report(VideoReport.FinishedPlaying);
        }
    }

    /// <summary>The clock and the sound wait for the first picture.</summary>
    private void Start()
    {
        if (decoder?.Ask(0) == false)
            return;
        hasStarted = true;
        Rewind();
        Report(VideoReport.Started);
        if (decoder is not null)
            Report(VideoReport.FirstFrameReady);
    }

    private void Rewind()
    {
        position = 0;
        speaker.Play();
    }

    private void Report(VideoReport report) => Reported?.Invoke(this, report);
}
