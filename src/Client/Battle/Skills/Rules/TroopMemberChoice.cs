namespace GameHost;

/// <summary>What a location code means within the troop that it has chosen.</summary>
public enum TroopMemberChoice
{
    MostHp,
    LeastHp,
    MostAttack,
    Leader,
    Center,
    WholeTroop,
}
