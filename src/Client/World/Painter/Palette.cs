using Engine;

namespace DORSK.Tools;

/// <summary>A main tab of the painting tool's palette. Its sub-tabs contain the brushes.</summary>
public sealed class MainTab
{
    public List<SubTab> subTabs = [];
}

public sealed class SubTab(string? name)
{
    public string? tabName = name;
    public List<BrushInfo> brushes = [];

    public SubTab() : this(null) { }
}

public sealed class BrushInfo(string? name, Texture? image, MainTabType resourceType)
{
    public string? resourceName = name;
    public Texture? image = image;
    public MainTabType resourceType = resourceType;
    public string? GUID;
    public BrushDetail setting = new();

    public BrushInfo() : this(null, null, default) { }
}

public sealed class BrushDetail
{
    public BrushType type;
    public float brushSize = 10f;
    public int density = 1;
    public float opacity = 1f;
    public string? prefab;
    public float minHeight = 1f, maxHeight = 1f;
    public float unit = 1f;
    public int orderLayer;
    public string sortingLayer = "Default";

    public enum BrushType { OBJECT, GROUND, CUSTOM }
}

/// <summary>Wraps a list, so that it can be stored as a JSON object.</summary>
public sealed class ListJson<T>
{
    public List<T> Items = [];
}

/// <summary>Gives access to the system's clipboard.</summary>
public sealed class EditorBoard
{
    public void SetText(string text) => Clipboard.Text = text;

    public string GetText() => Clipboard.Text;
}
