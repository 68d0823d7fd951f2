namespace GameHost;

/// <summary>
/// A hit message: one effect unit for one receiver, which processes it in its next step. The effects then belong to the receiver's buffs,
/// and the message returns to the pool without them.
/// </summary>
public sealed class BattleHarmInfo : BattleFightInfo
{
    private const string None = "null";

    public readonly List<BattleFightInfo_Attribute> attributeList = [];
    public readonly List<BattleFightInfo_Sequelae> sequelaeList = [];
    public int hp; // requested change of HP; the damage pipeline replaces it by the actual change
    public Harm_Type harmType;
    public string? effectStr = None;
    public int effectCategory;
    public int effectBind; // ROLE_EFFECT_BIND
    public string? soundStr = None;
    public int soundPriority;

    protected internal override void Reset()
    {
        base.Reset();
        attributeList.Clear();
        sequelaeList.Clear();
        hp = effectCategory = effectBind = soundPriority = 0;
        effectStr = soundStr = None;
        harmType = Harm_Type.Real;
    }
}
