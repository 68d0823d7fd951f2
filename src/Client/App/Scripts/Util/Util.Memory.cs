using Engine;
using ResManager;

namespace GameHost;

public static partial class Util
{
    /// <summary>So many allocated bytes are many: interface packages that nobody uses then go at once.</summary>
    private const long HighMemoryThreshold = 800_000_000;

    /// <summary>Lets everything go that is no longer used.</summary>
    public static void ClearMemory()
    {
        var allocated = HostMachine.UsedMemory;
        UiTextureManager.Instance.RemoveUnusedTexture();
        Bundle.DropUnusedAssets();
        ScriptHost?.LuaGC();
        if (allocated >= HighMemoryThreshold)
            ExUIPackage.ClearUiResNow();
    }
}
