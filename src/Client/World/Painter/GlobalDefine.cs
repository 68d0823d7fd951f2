namespace DORSK.Tools;

// This folder holds the types that maps made with the painting tool may refer to. The tool itself is not part of the game.

/// <summary>Names and sizes of the painting tool. Lengths are in pixels of its palette.</summary>
public static class GlobalDefine
{
    public const string META_EXTENSION = ".meta";
    public const string JPGE_EXTENSION = ".jpg";
    public const string JPEG_EXTENSION = ".jpeg";
    public const string PNG_EXTENSION = ".png";
    public const string PSD_EXTENSION = ".psd";

    public const int CELL_WIDTH = 50, CELL_HEIGHT = 50;
    public const int EDITOR_BUTTON_SIZE = 15;
    public const int CELL_ALIGN_LEFT = 70, CELL_ALIGN_TOP = 80;
    public const int ROW_MARGIN_RIGHT = 20;

    public const float DEFAULT_SCALE_RATIO = 100f;
    public const float DEFAULT_SIZE = 2400f;
    public const float SCALE_MAX = 4f;

    /// <summary>Name prefix of the scenes in which maps are painted.</summary>
    public static string MAP_EDITOR_SCENE { get; set; } = "map_";
}

public enum ResourceImportFilter { File, Folder }

public enum PaintToolType { Paint, Eraser, Add }

public enum PaintType { Place, Brush, Grid }

public enum MainTabType { Object, Ground, Custom, Setting }

public enum RootObjecType { Default, Custom }

/// <summary>What is painted: a dungeon floor or the world map.</summary>
public enum EditorTargetType { Dnf, Slg }
