using System.Collections;
using Engine;
using ResManager;

namespace GameHost;

public sealed partial class DownloadView
{
    /// <summary>On the first start copies the databases out of the package, since they can only be opened as files of their own.</summary>
    private IEnumerator ExtractDatabase()
    {
        while (!ResourceLoad.GetLocalAppInfo().isReleaseOk)
        {
            FileUtils.Instance.ClearFolder($"{ResourceLoad.GetUpdateResPath()}/db");
            var files = AssetBundleManager.GetLocalAssetInfo().allDbAsset;
            var failure = "";
            for (var i = 0; i < files.Count && failure.Length == 0; i++)
            {
                screens.UpdateLoadingProgress(i * 100 / files.Count, Tip("extract_res"));
                failure = Extract(files[i].bundleName);
                yield return Wait.EndOfFrame;
            }
            if (failure.Length == 0 && !MarkExtracted())
                failure = PathConst.APP_INFO_FILE_NAME;
            if (failure.Length > 0)
                yield return AskToRetry(TipCenter.Instance.Format("extract_error", failure));
        }
        failures = 0;
    }

    /// <summary>Gives an empty text, or what went wrong.</summary>
    private static string Extract(string name)
    {
        try
        {
            if (FileUtils.Instance.GetDataFromFile($"{ResourceLoad.GetPackageResPath()}/{name}") is not { } content)
                return "dbPath is error";
            ResourceLoad.SaveFile(content, $"{ResourceLoad.GetUpdateResPath()}/{name}");
            return "";
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return failure.Message;
        }
    }

    private static bool MarkExtracted()
    {
        var installed = ResourceLoad.GetLocalAppInfo();
        installed.isReleaseOk = true;
        return ResourceLoad.SaveLocalAppInfo(installed, PathConst.APP_INFO_FILE_NAME);
    }
}
