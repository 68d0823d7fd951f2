namespace GameHost;

/// <summary>Combat range of a unit. Determines the dodge chance and the extra defence against its hits.</summary>
public enum WarriorType
{
    Nothing = 0,
    Near_Distance_Warrior = 1,
    Long_Distance_Warrior = 2,
}
