namespace GameHost;

/// <summary>Which point of a box lies at the target.</summary>
public enum CollectionAnchors
{
    Front = 0,
    Center = 1,
}
