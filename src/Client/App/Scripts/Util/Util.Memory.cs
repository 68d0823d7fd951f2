using Engine;
using ResManager;

namespace GameHost;

public static partial class Util
{
    /// <summary>
    /// If the game uses at least this many bytes of memory, <see cref="ClearMemory"/> also removes unused interface packages at once.
    /// </summary>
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
