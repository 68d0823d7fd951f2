using System.Numerics;

namespace GameHost;

/// <summary>Data from which a troop is created.</summary>
public sealed class UnitSquareInfo
{
    /// <summary>Configuration id of the corps.</summary>
    public int _cid;

    /// <summary>Troop id in this battle. The id of a unit is this number plus its slot.</summary>
    public uint _tid;

    /// <summary>Id of the player's corps; 0 if the troop does not belong to the player.</summary>
    public int _corpsid;

    /// <summary>Number of unit slots, including empty ones.</summary>
    public int _footmanCount;

    public float _space;

    /// <summary>Position at deployment. Recalculated from <see cref="_placeID"/> if that is above 0.</summary>
    public Vector3 _placePosition;

    public int _placeID = 1;
    public bool _isuper;
    public bool _bossTroop;

    /// <summary>An <see cref="Army_Type"/>.</summary>
    public int _armyType;

    /// <summary>An <see cref="Army_Race"/>.</summary>
    public int _race;

    /// <summary>0: regular troop, 1: the player's reserve, 2: enemy reinforcement during the battle.</summary>
    public int _relief;

    public int _troopLv;
    public int _troopStar;
    public int _troopQuality;

    /// <summary>A <see cref="Camp"/>.</summary>
    public int _camp;

    public UnitInfo[] _units = [];

    /// <summary>Id of the formation.</summary>
    public int _eid = 1;

    /// <summary>Aura effect on every soldier of the troop.</summary>
    public string? _auraPath;
}
