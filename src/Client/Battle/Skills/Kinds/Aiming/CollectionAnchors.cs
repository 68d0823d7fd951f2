namespace GameHost;

/// <summary>The point of a rectangular area that lies at the target point.</summary>
public enum CollectionAnchors
{
    Front = 0,
    Center = 1,
}
