namespace GameHost;

/// <summary>The shapes in which soldiers can stand.</summary>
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
