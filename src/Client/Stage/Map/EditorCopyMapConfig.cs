using Engine;

namespace GameHost;

/// <summary>Settings that the map editor stores in its templates. The game ignores them, but must be able to load the component.</summary>
public sealed class EditorCopyMapConfig : Component
{
    public string 场景名称 = "SceneName";
    public float 单元格宽度 = 26f;
    public int 地图格子行数 = 4;
    public int 地图格子列数 = 7;
    public string 纹理贴图的名称 = "bg";
    public int 地下城层数;
}
