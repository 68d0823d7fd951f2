/*
 * Answers whether a soldier could walk to a place from which he can strike an enemy, by a flood
 * fill over a grid centred on the origin. Rock is found once, at construction; each query copies
 * it, adds the soldiers in the way, spreads from the soldier's cell and then looks for reached
 * cells around the enemies. The working arrays and the queue are reused, so an instance can handle
 * only one query at a time.
 */
using System.Numerics;
using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// Finds out whether a soldier could reach an enemy. Rock, enemies and friends in melee block his path, since those friends cannot leave
/// their positions. All other friends could let him pass.
/// </summary>
internal sealed class ReachabilityMap(BattlefieldLogic field)
{
    /// <summary>Size of a cell of the search grid, in metres. The outermost cells are always blocked.</summary>
    private const float Cell = 0.5f;
    /// <summary>
    /// Covers 132 by 72 metres. A cell's index is column + row * Columns.
    /// </summary>
    private const int Columns = 264, Rows = 144;

    private const float MeleeDistance = 3f;

    /// <summary>Factor on the radii, since a soldier who squeezes through pushes others slightly apart.</summary>
    private const float SqueezeFactor = 0.85f;

    /// <summary>Number of positions that are tried around each enemy.</summary>
    private const int SlotsAroundEnemy = 16;

    /// <summary>
    /// Offsets to the four neighbours. They need no bounds check, because the blocked outermost
    /// cells stop the search before an index could leave the array or wrap into the next row.
    /// </summary>
    private static readonly int[] Steps = [1, -1, Columns, -Columns];

    /// <summary>
    /// Reads the navigation of the current game, which must be ready when this object is created;
    /// later changes to it are not noticed.
    /// </summary>
    private readonly bool[] rock = FindRock();
    private readonly bool[] occupied = new bool[Columns * Rows];
    private readonly bool[] reached = new bool[Columns * Rows];
    private readonly Queue<int> frontier = new();

    public static bool CanFight(CUnit soldier) => !soldier.UnitIsDead() && !soldier.Unit_Void();

    public static bool Reaches(CUnit soldier, CUnit enemy) =>
        Vector2.Distance(soldier.Position.ToGround(), enemy.Position.ToGround()) <= ReachFor(soldier, enemy);

    public bool CanReachEnemy(CUnit soldier)
    {
        rock.CopyTo(occupied, 0);
        // The soldier's own radius is added to each obstacle, so the search can treat him as a
        // point.
        foreach (var other in field.GetBattleUnitMap().Values)
            if (other != soldier && !other.UnitIsDead() && (other.m_camp != soldier.m_camp || FightsHandToHand(other)))
                Block(other.Position.ToGround(), (other.m_collisionRadius + soldier.m_collisionRadius) * SqueezeFactor);
        Array.Clear(reached);
        // His own cell is visited without a check, so he can start even where others block it. The
        // loop drains the queue, which leaves it empty for the next query.
        for (Visit(CellAt(soldier.Position.ToGround())); frontier.TryDequeue(out var cell);)
            foreach (var step in Steps)
                if (!occupied[cell + step])
                    Visit(cell + step);
        return field.GetBattleUnitMap().Values.Any(other =>
            other.m_camp != soldier.m_camp && CanFight(other) && HasRoomFor(soldier, other));
    }

    /// <summary>Attack range from centre to centre.</summary>
    private static float ReachFor(CUnit soldier, CUnit enemy) => soldier.m_attackDistance + soldier.m_radius + enemy.m_radius;

    /// <summary>
    /// A friend without a target, or still on his way to it, does not block.
    /// </summary>
    private static bool FightsHandToHand(CUnit friend) =>
        friend.m_attackDistance <= MeleeDistance && friend.CurTargetUnit is { } target && Reaches(friend, target);

    private static bool[] FindRock()
    {
        var rock = new bool[Columns * Rows];
        for (var cell = 0; cell < rock.Length; cell++)
            rock[cell] = cell % Columns is 0 or Columns - 1 || cell / Columns is 0 or Rows - 1
                || !Game.Current.Navigation.FindNearest(new Vector3(CentreOf(cell).X, 0f, CentreOf(cell).Y), Cell, areaMask: -1, out _);
        return rock;
    }

    private static Vector2 CentreOf(int cell) => new Vector2(cell % Columns - Columns / 2, cell / Columns - Rows / 2) * Cell;

    private static int CellAt(Vector2 position) => ColumnAt(position.X) + RowAt(position.Y) * Columns;

    /// <summary>
    /// Clamps to the inner cells, so positions off the grid count as its edge. For x = 10.2: 20.4
    /// rounds to 20, plus 132 is column 152, whose centre is at 10.
    /// </summary>
    private static int ColumnAt(float x) => Math.Clamp((int)MathF.Round(x / Cell) + Columns / 2, 1, Columns - 2);

    private static int RowAt(float z) => Math.Clamp((int)MathF.Round(z / Cell) + Rows / 2, 1, Rows - 2);

    private bool HasRoomFor(CUnit soldier, CUnit enemy)
    {
        // Tries directions 22.5 degrees apart, each at the full attack range; nearer positions are
        // not tried.
        for (var slot = 0; slot < SlotsAroundEnemy; slot++)
        {
            var (sin, cos) = MathF.SinCos(slot * MathF.Tau / SlotsAroundEnemy);
            if (reached[CellAt(enemy.Position.ToGround() + new Vector2(sin, cos) * ReachFor(soldier, enemy))])
                return true;
        }
        return false;
    }

    /// <summary>
    /// Marking the cell as occupied too keeps it from being queued twice.
    /// </summary>
    private void Visit(int cell)
    {
        (occupied[cell], reached[cell]) = (true, true);
        frontier.Enqueue(cell);
    }

    private void Block(Vector2 centre, float radius)
    {
        // Checks only the square around the circle, and |= keeps what is already blocked. A radius
        // of 0.85 around a cell's centre blocks 3 by 3 cells: the diagonal ones are 0.71 away, the
        // next ones 1.
        for (var row = RowAt(centre.Y - radius); row <= RowAt(centre.Y + radius); row++)
            for (var column = ColumnAt(centre.X - radius); column <= ColumnAt(centre.X + radius); column++)
                occupied[column + row * Columns] |= Vector2.Distance(CentreOf(column + row * Columns), centre) < radius;
    }
}
