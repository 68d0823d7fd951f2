/*
 * Adds a floor to the time trial; Read leaves floorId untouched.
 */
namespace GameHost;

public sealed class JailInfo : DungeonTimeTrialState
{
    public int floorId;

    public List<int> MapKilledJailNodeList => Killed;
}
