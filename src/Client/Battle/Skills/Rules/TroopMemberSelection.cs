namespace GameHost;

/// <summary>What a location code selects within its troop.</summary>
public enum TroopMemberSelection
{
    MostHp,
    LeastHp,
    MostAttack,
    Leader,
    Center,
    WholeTroop,
}
