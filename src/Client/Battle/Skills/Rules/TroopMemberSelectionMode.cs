namespace GameHost;

/// <summary>What a location code selects within its troop.</summary>
public enum TroopMemberSelectionMode
{
    MostHp,
    LeastHp,
    MostAttack,
    Leader,
    Center,
    WholeTroop,
}
