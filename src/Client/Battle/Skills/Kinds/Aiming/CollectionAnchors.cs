namespace GameHost;

/// <summary>The point of a box area that lies at the target point.</summary>
public enum CollectionAnchors
{
    Front = 0,
    Center = 1,
}
