using Engine;
using ResManager;

namespace GameHost;

/// <summary>Fetches a picture from the web in the background and keeps it as a PNG file, so that it is fetched only once.</summary>
internal sealed class ImageDownload
{
    private const int MaxFileSize = 32 << 20;

    private readonly string url;
    private readonly string file;
    private readonly CancellationTokenSource stop = new();
    private readonly Task<Texture?> work;
    private volatile float progress;

    public ImageDownload(string url, string file)
    {
        (this.url, this.file) = (url, file);
        work = Task.Run(Fetch);
    }

    /// <summary>0 to 1.</summary>
    public float Progress => progress;

    public bool IsDone => work.IsCompleted;

    /// <summary>Null when it failed.</summary>
    public Texture? Texture => work.Result;

    public void Stop() => stop.Cancel();

    private async Task<Texture?> Fetch()
    {
        try
        {
            var texture = ImageFile.DecodeUntrusted(await Receive());
            SaveToFile(texture);
            return texture;
        }
        catch (Exception exception)
        {
            // Addresses and pictures come from outside: whatever is wrong with them is no fault of the game.
            Log.Warning($"picture {url}: {exception.Message}");
            return null;
        }
    }

    private async Task<byte[]> Receive()
    {
        using var response = await HttpConnectionPool.GetFile(url, stop.Token);
        response.EnsureSuccessStatusCode();
        await using var source = await response.Content.ReadAsStreamAsync(stop.Token);
        using var received = new LimitedMemoryStream(MaxFileSize);
        var piece = new byte[1 << 14];
        while (await source.ReadAsync(piece, stop.Token) is > 0 and var count)
        {
            received.Write(piece, 0, count);
            if (response.Content.Headers.ContentLength is > 0 and var length)
                progress = Math.Min(1f, (float)received.Length / length);
        }
        return received.ToArray();
    }

    /// <summary>A picture that cannot be kept is still shown.</summary>
    private void SaveToFile(Texture texture)
    {
        try
        {
            FileUtils.Instance.Write(file, ImageFile.EncodePng(texture));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Failure($"picture \"{file}\"", exception);
        }
    }
}
