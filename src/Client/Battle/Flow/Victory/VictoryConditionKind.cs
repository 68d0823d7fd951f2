namespace GameHost;

/// <summary>Conditions of a victory rule, from the perspective of the camp that would win.</summary>
public enum VictoryConditionKind
{
    OpponentsDead = 1,
    TimeUp = 2,

    /// <summary>When this condition is met, the opponent's whole army dies.</summary>
    SpecialOpponentFallen = 3,

    OpposingBuildingsDestroyed = 4,
    OwnBuildingsDestroyed = 5,
    OwnTroopsDead = 6,
    TroopsWipedOut = 7,
    ReliefWipedOut = 8,
}
