namespace Engine;

/// <summary>Enumerates the indices of the tiles in a block of columns and rows, without allocating.</summary>
internal struct NavTileEnumerator(int left, int near, int right, int far, int columns)
{
    private int column = left - 1;
    private int row = near;

    public readonly int Current => row * columns + column;

    public readonly NavTileEnumerator GetEnumerator() => this;

    public bool MoveNext()
    {
        if (++column > right)
            (column, row) = (left, row + 1);
        return column <= right && row <= far;
    }
}
