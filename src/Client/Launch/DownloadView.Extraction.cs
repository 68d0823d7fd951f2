using System.Collections;
using Engine;
using ResManager;

namespace GameHost;

public sealed partial class DownloadView
{
    /// <summary>
    /// Copies the databases from the game's package to the update folder, unless that was done before, because a database can only be
    /// opened as a file of its own. The player can retry after an error.
    /// </summary>
    private IEnumerator ExtractDatabase()
    {
        while (!ResourceLoad.GetLocalAppInfo().isReleaseOk)
        {
            FileUtils.Instance.ClearFolder($"{ResourceLoad.GetUpdateResPath()}/db");
            var files = AssetBundleManager.GetLocalAssetInfo().allDbAsset;
            var error = "";
            for (var i = 0; i < files.Count && error.Length == 0; i++)
            {
                screens.UpdateLoadingProgress(i * 100 / files.Count, TipText("extract_res"));
                error = Extract(files[i].bundleName);
                yield return Wait.EndOfFrame;
            }
            if (error.Length == 0 && !MarkExtracted())
                error = PathConst.APP_INFO_FILE_NAME;
            if (error.Length > 0)
                yield return ConfirmRetry(TipCenter.Instance.Format("extract_error", error));
        }
        failures = 0;
    }

    /// <summary>
    /// Copies a file from the game's package to the update folder. Returns the error's message, or an empty string on success.
    /// </summary>
    private static string Extract(string name)
    {
        try
        {
            if (FileUtils.Instance.GetDataFromFile($"{ResourceLoad.GetPackageResPath()}/{name}") is not { } content)
                return "dbPath is error";
            ResourceLoad.SaveFile(content, $"{ResourceLoad.GetUpdateResPath()}/{name}");
            return "";
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return exception.Message;
        }
    }

    private static bool MarkExtracted()
    {
        var installed = ResourceLoad.GetLocalAppInfo();
        installed.isReleaseOk = true;
        return ResourceLoad.SaveLocalAppInfo(installed, PathConst.APP_INFO_FILE_NAME);
    }
}
