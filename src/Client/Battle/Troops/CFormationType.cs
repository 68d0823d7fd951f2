namespace GameHost;

/// <summary>Shapes for soldiers that have no formation layout.</summary>
public enum CFormationType
{
    Will = 0,
    Line = 1,
    Square = 2,
    Rank = 3,
    Circle = 4,
    Surround = 5,
    FormatrionCount = 6,
}
