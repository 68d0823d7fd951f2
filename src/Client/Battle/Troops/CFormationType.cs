namespace GameHost;

/// <summary>Shapes in which soldiers can stand without a layout.</summary>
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
