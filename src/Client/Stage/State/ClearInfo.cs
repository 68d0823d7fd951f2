/*
 * Publishes the base class's kill list itself, which Read clears and refills.
 */
namespace GameHost;

public sealed class ClearInfo : DungeonTimeTrialState
{
    public List<int> MapKilledClearNodeList => Killed;
}
