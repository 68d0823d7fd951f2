namespace GameHost;

/// <summary>What a rule of victory can ask for, as seen by the camp that would win.</summary>
public enum VictoryConditionKind
{
    OpponentsDead = 1,
    TimeUp = 2,

    /// <summary>His whole camp falls with him.</summary>
    SpecialOpponentFallen = 3,

    OpposingBuildingsDestroyed = 4,
    OwnBuildingsDestroyed = 5,
    OwnTroopsDead = 6,
    TroopsWipedOut = 7,
    ReliefWipedOut = 8,
}
