using System.Collections;
using Engine;
using Lua;

namespace GameHost;

/// <summary>Follows the download of one picture and tells the scripts about it. Its scene object goes with the download.</summary>
public sealed class ExLoadCreateDownLoad : Component
{
    private PictureDownload? download;
    private Routine? routine;

    public void StopDownLoadImage()
    {
        StopRoutine(routine);
        download?.Stop();
        download = null;
    }

    internal void DownLoadImage(
        PictureDownload picture, LuaFunction? doneCall, LuaFunction? endDoneCall, LuaFunction? errorCall, Action<Texture> action)
    {
        download = picture;
        routine = StartRoutine(Follow(picture, doneCall, endDoneCall, errorCall, action));
    }

    protected override void OnDestroyed() => StopDownLoadImage();

    private IEnumerator Follow(
        PictureDownload picture, LuaFunction? doneCall, LuaFunction? endDoneCall, LuaFunction? errorCall, Action<Texture> action)
    {
        while (!picture.IsDone)
        {
            doneCall?.Notify((int)(picture.Progress * 100f) % 100);
            yield return null;
        }
        yield return null;
        if (picture.Picture is { } loaded)
            action(loaded);
        else
            errorCall?.Notify();
        endDoneCall?.Notify();
        Game.Current.Objects.Destroy(Owner);
    }
}
