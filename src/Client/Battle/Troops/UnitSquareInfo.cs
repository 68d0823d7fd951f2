using System.Numerics;

namespace GameHost;

/// <summary>One troop before it stands on the battlefield.</summary>
public sealed class UnitSquareInfo
{
    /// <summary>The kind of corps.</summary>
    public int _cid;

    /// <summary>Number of the troop in this battle; its soldiers count on from it.</summary>
    public uint _tid;

    /// <summary>The player's corps; 0 when it is none of the player's.</summary>
    public int _corpsid;

    /// <summary>Soldier slots, empty ones included.</summary>
    public int _footmanCount;

    public float _space;

    /// <summary>Where it is deployed; worked out anew from <see cref="_placeID"/> when that is above 0.</summary>
    public Vector3 _placePosition;

    public int _placeID = 1;
    public bool _isuper;
    public bool _bossTroop;

    /// <summary>An <see cref="Army_Type"/>.</summary>
    public int _armyType;

    /// <summary>An <see cref="Army_Race"/>.</summary>
    public int _race;

    /// <summary>0: regular troop, 1: the player's reserve, 2: an enemy that joined during the battle.</summary>
    public int _relief;

    public int _troopLv;
    public int _troopStar;
    public int _troopQuality;

    /// <summary>A <see cref="Camp"/>.</summary>
    public int _camp;

    public UnitInfo[] _units = [];

    /// <summary>Its formation.</summary>
    public int _eid = 1;

    /// <summary>Aura effect on every soldier of the troop.</summary>
    public string? _auraPath;
}
