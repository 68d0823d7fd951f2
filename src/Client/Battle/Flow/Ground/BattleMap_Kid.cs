using Engine;

namespace GameHost;

/// <summary>A piece of a battlefield: its template, position, rotation and scale.</summary>
public sealed class BattleMap_Kid : BattlefieldPropTransform
{
    public float sx;
    public float sy;
    public float sz;
    public string? name;

    internal override void Place(SceneObject piece)
    {
        base.Place(piece);
        piece.LocalScale = new(sx, sy, sz);
    }
}
