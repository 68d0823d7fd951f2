namespace GameHost;

/// <summary>What an effect unit summons.</summary>
public enum SummonedObjectType
{
    Nothing = 0,
    SummonedObjectType_Weapon = 1,
    SummonedObjectType_Human = 2,
    SummonedObjectType_EnergyBall = 3,
    SummonedObjectType_Unit = 4,
}
