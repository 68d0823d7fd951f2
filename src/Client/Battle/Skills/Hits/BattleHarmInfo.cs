namespace GameHost;

/// <summary>
/// One effect unit on its way to one receiver, who works it off in his next step. Its effects then pass to his buffs; the
/// message goes back to the pool without them.
/// </summary>
public sealed class BattleHarmInfo : BattleFightInfo
{
    private const string None = "null";

    public readonly List<BattleFightInfo_Attribute> attributeList = [];
    public readonly List<BattleFightInfo_Sequelae> sequelaeList = [];
    public int hp; // the change that is asked for; the damage pipeline makes it the change that was made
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
