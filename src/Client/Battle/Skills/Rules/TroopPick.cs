namespace GameHost;

/// <summary>What a location code means within the troop that it has chosen.</summary>
public enum TroopPick
{
    MostHp,
    LeastHp,
    MostAttack,
    Leader,
    Centre,
    Everyone,
}
