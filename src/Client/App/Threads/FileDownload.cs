/*
 * Streams a URL's content into a ".part" file beside the target, reporting after each chunk, then
 * renames it and reports the finished path.
 */
using System.Diagnostics;
using System.Globalization;

namespace GameHost;

/// <summary>Downloads a file and reports the speed. The file only exists once it is complete.</summary>
internal sealed class FileDownload(string url, string file, Action<string, object?> report)
{
    public async Task Run(CancellationToken cancelled)
    {
        var partFile = file + ".part";
        using (var response = await HttpConnectionPool.GetFile(url, cancelled))
        {
            response.EnsureSuccessStatusCode();
            await using var source = await response.Content.ReadAsStreamAsync(cancelled);
            await using var target = File.Create(partFile);
            await Copy(source, target, cancelled);
        }
        // Leaving the block above has flushed and closed the part file. A failure or cancellation
        // before this skips the move, so an earlier file stays intact.
        File.Move(partFile, file, overwrite: true);
        report(NotiConst.UPDATE_DOWNLOAD, file);
    }

    private async Task Copy(Stream source, Stream target, CancellationToken cancelled)
    {
        var watch = Stopwatch.StartNew();
        var buffer = new byte[1 << 16];
        for (var received = 0L; await source.ReadAsync(buffer, cancelled) is > 0 and var count;)
        {
            await target.WriteAsync(buffer.AsMemory(0, count), cancelled);
            received += count;
            // Average since the copy began, not the momentary rate: 2,048,000 bytes after 4
            // seconds give 2000 / 4, shown as "500.00 kb/s".
            var speed = received / 1024.0 / watch.Elapsed.TotalSeconds;
            report(NotiConst.UPDATE_PROGRESS, string.Create(CultureInfo.InvariantCulture, $"{speed:0.00} kb/s"));
        }
    }
}
