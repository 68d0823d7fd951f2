using System.Globalization;
using System.Net;
using GameHost;

namespace ResManager;

/// <summary>Fetches its share of the changed files, one after the other.</summary>
internal sealed class DownloadThread(ResDownloader owner, string baseUrl, IReadOnlyList<AssetInfo> files, CancellationToken stop)
{
    public async Task Run()
    {
        foreach (var file in files)
        {
            var name = file.isZip ? file.bundleName + ".zip" : file.bundleName;
            var error = await Fetch(baseUrl + name, name, file.fileSize);
            owner.TakeResult(name, error, stop);
        }
    }

    /// <summary>Gives an empty text when the file is in its place.</summary>
    private async Task<string> Fetch(string url, string name, long size)
    {
        try
        {
            using var silence = CancellationTokenSource.CreateLinkedTokenSource(stop);
            silence.CancelAfter(Pace.Patience);
            using var answer = await HttpConnections.GetFile(url, silence.Token);
            if (answer.StatusCode is not (HttpStatusCode.OK or HttpStatusCode.PartialContent))
                return $"{url} response is error : httpResponse.StatusCode  {answer.StatusCode}";
            var content = await Read(answer, size, silence);
            if (content.Length != size)
                return string.Create(CultureInfo.InvariantCulture, $"{url} size is error : down is {content.Length}   server is {size}");
            return owner.SaveAssetBundleFile(content.ToArray(), name) ? "" : $"{url} save is error";
        }
        catch (Exception failure)
        {
            return $"download error{failure},download file {url} is error";
        }
    }

    /// <summary>Reads until the end, or until there is more than there should be. What only drips counts as silence.</summary>
    private static async Task<MemoryStream> Read(HttpResponseMessage answer, long size, CancellationTokenSource silence)
    {
        using var source = await answer.Content.ReadAsStreamAsync(silence.Token);
        var content = new MemoryStream();
        var block = new byte[0x20000];
        var due = (long)Pace.Bytes;
        for (int count; content.Length <= size && (count = await source.ReadAsync(block, silence.Token)) > 0;)
        {
            content.Write(block, 0, count);
            if (content.Length < due)
                continue;
            due = content.Length + Pace.Bytes;
            silence.CancelAfter(Pace.Patience);
        }
        return content;
    }
}
