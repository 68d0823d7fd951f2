using Engine;
using ResManager;

namespace GameHost;

/// <summary>Downloads an image in the background, and saves it as a PNG file so that it is only downloaded once.</summary>
internal sealed class ImageDownload
{
    private const int MaxFileSize = 32 << 20;

    private readonly string url;
    private readonly string file;
    private readonly CancellationTokenSource stop = new();
    private readonly Task<Texture?> task;
    private volatile float progress;

    public ImageDownload(string url, string file)
    {
        (this.url, this.file) = (url, file);
        task = Task.Run(Download);
    }

    /// <summary>Downloaded fraction of the image, from 0 to 1.</summary>
    public float Progress => progress;

    public bool IsDone => task.IsCompleted;

    /// <summary>The image; null if the download has failed. Blocks until the download has ended.</summary>
    public Texture? Texture => task.Result;

    public void Stop() => stop.Cancel();

    private async Task<Texture?> Download()
    {
        try
        {
            var texture = ImageCodec.DecodeUntrusted(await Receive());
            SaveToFile(texture);
            return texture;
        }
        catch (Exception exception)
        {
            // Addresses and images come from outside, and are no errors of the game if they are invalid.
            Log.Warning($"Cannot download the image {url}: {exception.Message}");
            return null;
        }
    }

    private async Task<byte[]> Receive()
    {
        using var response = await HttpConnectionPool.GetFile(url, stop.Token);
        response.EnsureSuccessStatusCode();
        await using var source = await response.Content.ReadAsStreamAsync(stop.Token);
        using var received = new LimitedMemoryStream(MaxFileSize);
        var buffer = new byte[1 << 14];
        while (await source.ReadAsync(buffer, stop.Token) is > 0 and var count)
        {
            received.Write(buffer, 0, count);
            if (response.Content.Headers.ContentLength is > 0 and var length)
                progress = Math.Min(1f, (float)received.Length / length);
        }
        return received.ToArray();
    }

    /// <summary>Saves the downloaded image to its file. If that fails, the error is logged, and the image is still shown.</summary>
    private void SaveToFile(Texture texture)
    {
        try
        {
            FileUtils.Instance.Write(file, ImageCodec.EncodePng(texture));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Failure($"Saving the image \"{file}\"", exception);
        }
    }
}
