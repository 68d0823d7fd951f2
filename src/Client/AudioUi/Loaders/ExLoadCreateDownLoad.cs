using System.Collections;
using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// Tracks the download of one image, and reports it to the scripts. Its scene object is destroyed at the end of the download.
/// </summary>
public sealed class ExLoadCreateDownLoad : Component
{
    private ImageDownload? download;
    private Routine? routine;

    public void StopDownLoadImage()
    {
        StopRoutine(routine);
        download?.Stop();
        download = null;
    }

    internal void DownLoadImage(
        ImageDownload image, LuaFunction? doneCall, LuaFunction? endDoneCall, LuaFunction? errorCall, Action<Texture> action)
    {
        download = image;
        routine = StartRoutine(TrackDownload(image, doneCall, endDoneCall, errorCall, action));
    }

    protected override void OnDestroyed() => StopDownLoadImage();

    private IEnumerator TrackDownload(
        ImageDownload image, LuaFunction? doneCall, LuaFunction? endDoneCall, LuaFunction? errorCall, Action<Texture> action)
    {
        while (!image.IsDone)
        {
            doneCall?.Notify((int)(image.Progress * 100f) % 100);
            yield return null;
        }
        yield return null;
        if (image.Texture is { } loaded)
            action(loaded);
        else
            errorCall?.Notify();
        endDoneCall?.Notify();
        Game.Current.Objects.Destroy(Owner);
    }
}
