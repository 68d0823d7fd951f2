namespace GameHost;

/// <summary>From how far a soldier fights, which decides the dodge and the extra defence that meet his hits.</summary>
public enum WarriorType
{
    Nothing = 0,
    Near_Distance_Warrior = 1,
    Long_Distance_Warrior = 2,
}
