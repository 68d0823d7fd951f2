using Engine;
using ResManager;

namespace GameHost;

/// <summary>Paths of the game's files.</summary>
public static partial class Util
{
    /// <summary>The folder that the game writes to, with a trailing "/".</summary>
    public static string DataPath => $"{GameFolders.Data}/{AppConst.AppName.ToLowerInvariant()}/";

    /// <summary>
    /// The folder of the installed content, with a trailing "/": in the expansion archive if there is one, otherwise in the package.
    /// </summary>
    public static string AppContentPath() =>
        FileUtils.Instance.IsUseObb ? $"{ResourceLoad.GetObbResPath()}/assets/" : $"{GameFolders.PackagedContent}/";
}
