/*
 * Connects one video player to a loader view and reports its progress to scripts. InitVideoObj
 * must run first, because it creates the player that LoadVideo opens and playLoadVideo starts.
 * Events of the player arrive in OnMediaPlayerEvent, which updates isFirstFrameReady and raises
 * the matching script event. OnFrame reads that flag on later frames and puts the player's texture
 * into the loader, or removes it when there are no images.
 */
using System.Text.Json.Nodes;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>Lets scripts show a video in a loader. Notifies them of the video's progress, and when a scene has been loaded.</summary>
public sealed class VideoManager : Component
{
    private const int MaxVideoSize = 512 << 20;

    private static readonly TimeSpan DownloadTimeout = TimeSpan.FromMinutes(2);

    /// <summary>
    /// Names of the script events that report the events of a video. Those for ReadyToPlay and FirstFrameReady are swapped, and scripts
    /// rely on it.
    /// </summary>
    private static readonly Dictionary<VideoEventKind, string> EventNames = new()
    {
        [VideoEventKind.ReadyToPlay] = "WND_EVENT_VIDEO_FIRSTFRAMEREADY",
        [VideoEventKind.Started] = "WND_EVENT_VIDEO_STARTED",
        [VideoEventKind.FirstFrameReady] = "WND_EVENT_VIDEO_READYFIRSTFRAME",
        [VideoEventKind.FinishedPlaying] = "WND_EVENT_VIDEO_FINISHEDPLAYING",
    };

    public VideoPlayer? _mediaPlayer;

    /// <summary>
    /// True from FirstFrameReady until the video is stopped or another reported event except
    /// Started arrives. While it is false, OnFrame puts no new texture into the loader.
    /// </summary>
    private bool isFirstFrameReady;
    private UiImageOrComponentView? pLoader;

    public void InitVideoObj(SceneObject obj, UiImageOrComponentView view)
    {
        (pLoader, _mediaPlayer) = (view, obj.Add<VideoPlayer>());
        _mediaPlayer.EventRaised += (player, kind) => OnMediaPlayerEvent(player, kind, 0);
    }

    /// <summary>Opens a file of the game or, with <paramref name="url"/>, a web address or a full path. Does not start the video.</summary>
    public void LoadVideo(string filePath, bool url = false)
    {
        Log.Info($"LoadVideo {filePath} {url}");
        var files = FileUtils.Instance;
        // A web address or full path is used as given. Only a game file is looked up, and an empty
        // result means that it was not found.
        var path = url ? filePath : files.FullPathForFilename(filePath);
        if (!url && path.Length == 0)
            Log.Error("canot find video!");
        else if (!_mediaPlayer.Exists())
            Log.Error("Failed to open video!");
        else
            _mediaPlayer.Open(path, () => url ? Download(path) : Task.FromResult(files.GetDataFromFile(path) ?? []));
    }

    public void playLoadVideo() => _mediaPlayer?.Play();

    public void stopLoadVideo()
    {
        _mediaPlayer?.Stop();
        isFirstFrameReady = false;
    }

    public void setLoadVideoLoop(bool bLoop) => _mediaPlayer?.Loops = bLoop;

    public void releaseLoaderTexture()
    {
        if (pLoader?.Sprite is not { } shown)
            return;
        shown.Dispose();
        pLoader.Sprite = null;
    }

    public void OnMediaPlayerEvent(VideoPlayer mp, VideoEventKind et, int errorCode)
    {
        if (et == VideoEventKind.Error)
            Log.Error("Failed to open video!");
        // Kinds without a script name, such as Error, end here and leave isFirstFrameReady as it
        // was.
        if (!EventNames.TryGetValue(et, out var name))
            return;
        // Started is left out so that a first frame reported before it still counts.
        if (et != VideoEventKind.Started)
            isFirstFrameReady = et == VideoEventKind.FirstFrameReady;
        GameToScreenEventSender.Raise(name, new JsonObject());
    }

    public void onSceneInitFinish(int mapID)
    {
        Log.Info($"onSceneInitFinish(int mapID){mapID}");
        GameToScreenEventSender.Raise("OnSceneInitFinish", mapID);
    }

    protected override void OnFirstFrame() => Zaro.Event.registerIn(nameof(onSceneInitFinish), this, nameof(onSceneInitFinish));

    protected override void OnDestroyed() => Zaro.Event.deregisterIn(this);

    protected override void OnFrame()
    {
        if (!_mediaPlayer.Exists() || !pLoader.Exists())
            return;
        // The loader's sprite is replaced only if it shows a different texture, so a playing video
        // does not create a new sprite each frame.
        if (_mediaPlayer.HasImages == false)
            releaseLoaderTexture();
        else if (isFirstFrameReady && _mediaPlayer.VideoTexture is { IsDestroyed: false } texture && pLoader.Sprite?.Texture != texture)
            pLoader.Sprite = new UiSprite(texture);
    }

    private static async Task<byte[]> Download(string address)
    {
        // One time limit covers both the request and the copying of the body, since both use this
        // token.
        using var timeout = new CancellationTokenSource(DownloadTimeout);
        var isOnWeb = Uri.TryCreate(address, UriKind.Absolute, out var uri) && !uri.IsFile;
        using var response = isOnWeb ? await HttpConnectionPool.GetFile(address, timeout.Token) : null;
        await using var source = response is null
            ? File.OpenRead(uri?.LocalPath ?? address)
            : await response.EnsureSuccessStatusCode().Content.ReadAsStreamAsync(timeout.Token);
        using var content = new LimitedMemoryStream(MaxVideoSize);
        await source.CopyToAsync(content, timeout.Token);
        return content.ToArray();
    }
}
