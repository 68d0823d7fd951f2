using Engine;

namespace GameHost;

/// <summary>How this build runs, and the fixed values of the application. Scripts read them too, and may make an object of it.</summary>
public sealed class AppConst
{
    public const string FrameworkVersion = "190909";

    /// <summary>Version of the interface toolkit that the interface packages were made with.</summary>
    public const string UiVersion = "3.4.0";

    /// <summary>Seconds between two runs of the framework timer.</summary>
    public const int TimerInterval = 1;

    public const int GameFrameRate = 30;

    /// <summary>Short name of the application; in lower case it names the data folder.</summary>
    public const string AppName = "QEV";

    public const string LuaTempDir = "Lua/";

    public const string UIDir = "UI/";

    /// <summary>File of an interface package's bundle, by the package's publish name in lower case.</summary>
    public const string UiBundleStandardName = "res/ui_{0}" + ExtName;

    /// <summary>Begins the keys of the sound preferences.</summary>
    public const string AppPrefix = "QEV_";

    /// <summary>Ending of an asset bundle's file.</summary>
    public const string ExtName = Bundle.Extension;

    public const string AssetDir = "assets";

    /// <summary>Address of the account server when it is not to be the one of the game's configuration.</summary>
    public static string AccountServer { get; set; } = "";

    /// <summary>The log is printed, and the keys for developers work.</summary>
    public static bool DebugMode { get; set; }

    /// <summary>The start asks the update servers for newer resources.</summary>
    public static bool UpdateMode { get; set; } = true;

    /// <summary>Resources come from asset bundles, not from the loose files of the project.</summary>
    public static bool UseAssetBundle { get; set; } = true;

    public static bool LuaByteMode => true;

    /// <summary>Scripts that no search path holds are looked for in script bundles instead of loose files.</summary>
    public static bool LuaBundleMode => true;

    /// <summary>Where developers keep scripts that they work on.</summary>
    public static string FrameworkRoot => $"{GameFolders.Data}/{AppName}";

    /// <summary>Names the application in crash reports.</summary>
    public static string CrashReportId { get; set; } = "c0ffee1909";
}
