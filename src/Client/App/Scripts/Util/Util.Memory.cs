using Engine;
using ResManager;

namespace GameHost;

public static partial class Util
{
    /// <summary>Number of allocated bytes above which unused interface packages are removed immediately.</summary>
    private const long HighMemoryThreshold = 800_000_000;

    /// <summary>Releases all textures, assets and script objects that are no longer used.</summary>
    public static void ClearMemory()
    {
        var allocated = SystemInfo.UsedMemory;
        UiTextureManager.Instance.RemoveUnusedTexture();
        AssetBundle.DropUnusedAssets();
        ScriptHost?.LuaGC();
        if (allocated >= HighMemoryThreshold)
            ExUIPackage.ClearUiResNow();
    }
}
