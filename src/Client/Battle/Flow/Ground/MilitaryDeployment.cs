namespace GameHost;

/// <summary>Where the frames of both armies stand: places 1 to 12 are the enemy's, 13 to 24 the player's. Built by the scripts.</summary>
public sealed class MilitaryDeployment
{
    public int embattle_id;
    public Dictionary<int, MilitaryDeployment_Kid> MilitaryDeployment_KidDic = [];
}
