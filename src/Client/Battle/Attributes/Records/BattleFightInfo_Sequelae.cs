namespace GameHost;

/// <summary>An effect that ticks on its receiver while it lasts, such as bleeding, burning or healing.</summary>
public sealed class BattleFightInfo_Sequelae : StatusEffect
{
    private static readonly SequelaeData NoEntry = new();

    /// <summary>Seconds since the last tick.</summary>
    public float _timeOffset;

    public SequelaeData Definition { get; private set; } = NoEntry;

    public Sequelae _sequelaeid => (Sequelae)Definition._sequelaeid;

    /// <summary>Seconds between two ticks.</summary>
    public float Interval => Definition._rate * 0.5f;

    public override int _identifiers => Definition._identifiers;

    public override SBuffType _sbuffType => (SBuffType)Definition._sbuffType;

    public override int _sbuffLev => Definition._sbuffLev;

    public override SBuffSbuffCategory _sbuffCategory => (SBuffSbuffCategory)Definition._sbuffCategory;

    public override int _additive_s_num => Definition._additive_s_num;

    public override int _additive_s => Definition._additive_s;

    public override bool IsLasting => true;

    /// <summary>Makes this an effect of a table entry: copies its strength and duration, which the caller may scale.</summary>
    public void Fill(SequelaeData entry)
    {
        Definition = entry;
        _percent = entry._percent;
        _offset = entry.Offset;
        _time = entry._time;
    }

    protected internal override void Reset()
    {
        base.Reset();
        (Definition, _timeOffset) = (NoEntry, 0f);
    }
}
