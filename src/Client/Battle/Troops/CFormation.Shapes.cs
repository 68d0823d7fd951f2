using System.Numerics;
using Engine;

namespace GameHost;

public sealed partial class CFormation
{
    private const int RankWidth = 5;

    /// <summary>
    /// Position of one of <paramref name="total"/> soldiers in a shape whose captain stands on the anchor. Troops use the layouts of their
    /// formations instead.
    /// </summary>
    public Vector3 Compute_0(int index, int total, float space, CFormationType shape, int captainIndex, Vector3 anchor) => shape switch
    {
        CFormationType.Will => anchor + RandomPosition(space),
        CFormationType.Line => anchor + Vector3.UnitZ * space * (index - captainIndex),
        CFormationType.Square =>
            anchor + space * (PositionInRanks(index, (int)MathF.Sqrt(total)) - PositionInRanks(captainIndex, (int)MathF.Sqrt(total))),
        CFormationType.Rank => anchor + space * (PositionInRanks(index, RankWidth) - PositionInRanks(captainIndex, RankWidth)),
        CFormationType.Circle => anchor + space * (PositionOnCircle(index, total) - PositionOnCircle(captainIndex, total)),
        CFormationType.Surround when index == captainIndex => anchor,
        CFormationType.Surround => anchor + space * PositionOnCircle(index < captainIndex ? index : index - 1, total - 1),
        _ => RandomPosition(1f),
    };

    private static Vector3 RandomPosition(float extent)
    {
        var random = Game.Current.Random;
        return new Vector3(random.Range(-extent, extent), 0f, random.Range(-extent, extent));
    }

    private static Vector3 PositionInRanks(int index, int width) =>
        width == 0 ? new Vector3(index, 0f, 0f) : new Vector3(index % width, 0f, index / width);

    /// <summary>
    /// Returns the position of a soldier in a circle of radius 1 on which all soldiers are evenly distributed. Index 0 is on the right, and
    /// the next ones follow towards the back.
    /// </summary>
    private static Vector3 PositionOnCircle(int index, int total)
    {
        var (sin, cos) = MathF.SinCos(index * MathF.Tau / total);
        return new Vector3(cos, 0f, -sin);
    }
}
