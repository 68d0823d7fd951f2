namespace GameHost;

/// <summary>Positions of the deployment slots: numbers 1 to 12 are the enemy's, 13 to 24 the player's. Filled by scripts.</summary>
public sealed class MilitaryDeployment
{
    public int embattle_id;
    public Dictionary<int, MilitaryDeployment_Kid> MilitaryDeployment_KidDic = [];
}
