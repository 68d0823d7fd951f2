using System.Globalization;
using System.Net;
using GameHost;

namespace ResManager;

/// <summary>Downloads a part of the changed files, one after the other.</summary>
internal sealed class DownloadThread(ResDownloader owner, string baseUrl, IReadOnlyList<AssetInfo> files, CancellationToken stop)
{
    public async Task Run()
    {
        foreach (var file in files)
        {
            var name = file.isZip ? file.bundleName + ".zip" : file.bundleName;
            var error = await Download(baseUrl + name, name, file.fileSize);
            owner.ReportResult(name, error, stop);
        }
    }

    /// <summary>
    /// Downloads a file and saves it under its name. Returns the error's message, or an empty string on success. A file that arrives too
    /// slowly or has another size than expected is an error.
    /// </summary>
    private async Task<string> Download(string url, string name, long size)
    {
        try
        {
            using var idleTimeout = CancellationTokenSource.CreateLinkedTokenSource(stop);
            idleTimeout.CancelAfter(MinTransferRate.Timeout);
            using var response = await HttpConnectionPool.GetFile(url, idleTimeout.Token);
            if (response.StatusCode is not (HttpStatusCode.OK or HttpStatusCode.PartialContent))
                return $"{url} response is error : httpResponse.StatusCode  {response.StatusCode}";
            var content = await Read(response, size, idleTimeout);
            if (content.Length != size)
                return string.Create(CultureInfo.InvariantCulture, $"{url} size is error : down is {content.Length}   server is {size}");
            return owner.SaveAssetBundleFile(content.ToArray(), name) ? "" : $"{url} save is error";
        }
        catch (Exception exception)
        {
            return $"download error{exception},download file {url} is error";
        }
    }

    /// <summary>
    /// Reads the content of a response, and stops early if it is longer than expected. The timeout cancels it if it arrives more slowly
    /// than <see cref="MinTransferRate"/>.
    /// </summary>
    private static async Task<MemoryStream> Read(HttpResponseMessage response, long size, CancellationTokenSource idleTimeout)
    {
        using var source = await response.Content.ReadAsStreamAsync(idleTimeout.Token);
        var content = new MemoryStream();
        var block = new byte[0x20000];
        var due = (long)MinTransferRate.Bytes;
        for (int count; content.Length <= size && (count = await source.ReadAsync(block, idleTimeout.Token)) > 0;)
        {
            content.Write(block, 0, count);
            if (content.Length < due)
                continue;
            due = content.Length + MinTransferRate.Bytes;
            idleTimeout.CancelAfter(MinTransferRate.Timeout);
        }
        return content;
    }
}
