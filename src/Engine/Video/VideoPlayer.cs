namespace Engine;

public enum VideoEventKind { ReadyToPlay, Started, FirstFrameReady, FinishedPlaying, Error }

/// <summary>
/// Plays a video with sound into a texture, in real time. A video that cannot be loaded is logged and reported as finished, so that callers
/// do not wait forever.
/// </summary>
public sealed class VideoPlayer : Component
{
    private AudioSource audioSource = null!;
    private string name = "";
    private Task<VideoClip>? opening;
    private VideoClip? videoClip;
    private VideoFrameDecoder? decoder;
    private double position;
    private bool hasStarted;

    public event Action<VideoPlayer, VideoEventKind>? EventRaised;

    public bool Loops { get; set; }

    /// <summary>
    /// Whether a video was started and has not ended or been stopped. Already true while the started video is still loading.
    /// </summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Whether the loaded video has frames, and not only sound; null if no video is loaded.</summary>
    public bool? HasImages => videoClip is null ? null : decoder is not null;

    public Texture? VideoTexture => decoder?.FrameTexture;

    /// <summary>Loads another video without starting it.</summary>
    /// <param name="videoName">Name for log entries.</param>
    /// <param name="fetch">Loads the file; runs on a worker thread.</param>
    public void Open(string videoName, Func<Task<byte[]>> fetch)
    {
        Close();
        name = videoName;
        opening = Task.Run(async () => AviReader.Read(await fetch()));
    }

    /// <summary>Plays the video from the beginning, as soon as it is loaded.</summary>
    public void Play()
    {
        if (!IsPlaying && (videoClip is not null || opening is not null))
            (IsPlaying, hasStarted) = (true, false);
    }

    public void Stop()
    {
        IsPlaying = false;
        audioSource.Stop();
    }

    protected internal override void OnCreate() => audioSource = Owner.Add<AudioSource>();

    protected internal override void OnFrame()
    {
        try
        {
            if (opening is { IsCompleted: true })
                OnOpened(opening.GetAwaiter().GetResult());
            else if (IsPlaying && videoClip is not null)
                Advance(videoClip);
        }
        catch (Exception exception)
        {
            Log.Error($"The video {name} cannot be played: {exception.Message}");
            Close();
            Report(VideoEventKind.Error);
            Report(VideoEventKind.FinishedPlaying);
        }
    }

    protected internal override void OnDestroyed() => Close();

    private void Close()
    {
        Stop();
        Game.Current.Objects.Destroy(VideoTexture);
        opening = null;
        videoClip = null;
        decoder = null;
    }

    private void OnOpened(VideoClip opened)
    {
        opening = null;
        videoClip = opened;
        audioSource.Clip = opened.Sound;
        decoder = opened.Frames.Count > 0 ? new VideoFrameDecoder(opened) : null;
        Report(VideoEventKind.ReadyToPlay);
    }

    private void Advance(VideoClip played)
    {
        if (!hasStarted)
        {
            Start();
            return;
        }
        position += Time.RealDelta;
        if (position < played.Seconds)
        {
            decoder?.Request(Math.Min((int)(position * played.FramesPerSecond), played.Frames.Count - 1));
        }
        else if (Loops)
        {
            Rewind();
        }
        else
        {
            Stop();
            Report(VideoEventKind.FinishedPlaying);
        }
    }

    /// <summary>Starts the clock and the sound as soon as the first frame is decoded.</summary>
    private void Start()
    {
        if (decoder?.Request(0) == false)
            return;
        hasStarted = true;
        Rewind();
        Report(VideoEventKind.Started);
        if (decoder is not null)
            Report(VideoEventKind.FirstFrameReady);
    }

    private void Rewind()
    {
        position = 0;
        audioSource.Play();
    }

    private void Report(VideoEventKind kind) => EventRaised?.Invoke(this, kind);
}
