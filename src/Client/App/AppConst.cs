using Engine;

namespace GameHost;

/// <summary>Modes and constants of the application. Scripts read them too, and may create an instance of this class.</summary>
public sealed class AppConst
{
    public const string FrameworkVersion = "190909";

    /// <summary>Version of the interface toolkit that the interface packages were made with.</summary>
    public const string UiVersion = "3.4.0";

    /// <summary>Seconds between two runs of the framework timer.</summary>
    public const int TimerInterval = 1;

    public const int GameFrameRate = 30;

    /// <summary>Short name of the application. In lower case it is also the name of the data folder.</summary>
    public const string AppName = "QEV";

    public const string LuaTempDir = "Lua/";

    public const string UIDir = "UI/";

    /// <summary>File name of an interface package's bundle. The placeholder is the package's publish name in lower case.</summary>
    public const string UiBundleStandardName = "res/ui_{0}" + ExtName;

    /// <summary>Prefix of the keys of the sound preferences.</summary>
    public const string AppPrefix = "QEV_";

    /// <summary>File extension of asset bundles.</summary>
    public const string ExtName = AssetBundle.Extension;

    public const string AssetDir = "assets";

    /// <summary>URL of the account server that replaces the one in the game's configuration. Empty to use the latter.</summary>
    public static string AccountServer { get; set; } = "";

    /// <summary>Prints the log, and lets the Enter key open the scripts' developer window.</summary>
    public static bool DebugMode { get; set; }

    /// <summary>Checks the update servers for newer resources at startup.</summary>
    public static bool UpdateMode { get; set; } = true;

    /// <summary>Loads resources from asset bundles, not from the loose files of the project.</summary>
    public static bool UseAssetBundle { get; set; } = true;

    public static bool LuaByteMode => true;

    /// <summary>Scripts that are in none of the search paths are loaded from script bundles, not from loose files.</summary>
    public static bool LuaBundleMode => true;

    /// <summary>Folder for scripts that developers are working on.</summary>
    public static string FrameworkRoot => $"{GameFolders.Data}/{AppName}";

    /// <summary>Id of this application, which stands at the top of each crash report.</summary>
    public static string CrashReportId { get; set; } = "c0ffee1909";
}
