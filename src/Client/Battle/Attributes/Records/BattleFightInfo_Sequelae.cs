namespace GameHost;

/// <summary>An effect that ticks on its receiver while it lasts, such as bleeding, burning or healing.</summary>
public sealed class BattleFightInfo_Sequelae : StatusEffect
{
    private static readonly SequelaeData NoEntry = new();

    /// <summary>Seconds since the last tick.</summary>
    public float _timeOffset;

    public SequelaeData Entry { get; private set; } = NoEntry;

    public Sequelae _sequelaeid => (Sequelae)Entry._sequelaeid;

    /// <summary>Seconds between two ticks.</summary>
    public float Interval => Entry._rate * 0.5f;

    public override int _identifiers => Entry._identifiers;

    public override SBuffType _sbuffType => (SBuffType)Entry._sbuffType;

    public override int _sbuffLev => Entry._sbuffLev;

    public override SBuffSbuffCategory _sbuffCategory => (SBuffSbuffCategory)Entry._sbuffCategory;

    public override int _additive_s_num => Entry._additive_s_num;

    public override int _additive_s => Entry._additive_s;

    public override bool IsLasting => true;

    /// <summary>Copies the values of a periodic effect from the skill tables to this effect.</summary>
    public void Fill(SequelaeData entry)
    {
        Entry = entry;
        (_percent, _offset, _time) = (entry._percent, entry.Offset, entry._time);
    }

    protected internal override void Reset()
    {
        base.Reset();
        (Entry, _timeOffset) = (NoEntry, 0f);
    }
}
