using Engine;
using ResManager;

namespace GameHost;

/// <summary>Where files are.</summary>
public static partial class Util
{
    /// <summary>The folder the game writes to, with "/" at its end.</summary>
    public static string DataPath => $"{GameFolders.Data}/{AppConst.AppName.ToLowerInvariant()}/";

    /// <summary>The installed content, with "/" at its end: that of the expansion archive if there is one, else the package's.</summary>
    public static string AppContentPath() =>
        FileUtils.Instance.IsUseObb ? $"{ResourceLoad.GetObbResPath()}/assets/" : $"{GameFolders.PackagedContent}/";
}
