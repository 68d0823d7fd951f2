using System.Numerics;

namespace GameHost;

/// <summary>An effect that changes an attribute or a state of its receiver, once or for a time.</summary>
public sealed class BattleFightInfo_Attribute : StatusEffect
{
    private static readonly SattributeData NoEntry = new();

    /// <summary>
    /// The effect's buff type, copied from its attribute entry. Every step reads it, and the entry itself is rarely in the CPU cache.
    /// </summary>
    private SBuffType buffType;

    public float _percent2;
    public int _offset2;
    public int _condition;

    /// <summary>Attack value of the skill that caused the effect.</summary>
    public int _atkSkill;

    public Vector3 _senderPosition;

    /// <summary>Remaining hits of an effect that lasts for a number of hits.</summary>
    public int _harmCount;

    /// <summary>The amounts that were actually applied, for the undo. A shield stores its remaining strength here.</summary>
    public int _changeValue, _changeValueExt;

    public SattributeData Definition { get; private set; } = NoEntry;

    public SAttribute _attributeid => (SAttribute)Definition._attributesid;

    public override int _identifiers => Definition._identifiers;

    public override SBuffType _sbuffType => buffType;

    public override int _sbuffLev => Definition._sbuffLev;

    public override SBuffSbuffCategory _sbuffCategory => (SBuffSbuffCategory)Definition._sbuffCategory;

    public override int _additive_s_num => Definition._additive_s_num;

    public override int _additive_s => Definition._additive_s;

    public override bool IsLasting => Definition._reset == 1;

    /// <summary>
    /// Whether the effect is used up before its time has expired: its shield is broken, or it has affected its maximum number of hits.
    /// </summary>
    public bool IsConsumed => _sbuffType switch
    {
        SBuffType.SBuffType_HarmCount => _harmCount < 1,
        SBuffType.SBuffType_Shield_Real => _changeValue < 1,
        _ => false,
    };

    /// <summary>Makes this an effect of a table entry: copies its strength, duration and limits, which the caller may scale.</summary>
    public void Fill(SattributeData entry)
    {
        (Definition, buffType) = (entry, (SBuffType)entry._sbuffType);
        _percent = entry._percent;
        _percent2 = entry._percent2;
        _offset = entry.Offset;
        _offset2 = entry.Offset2;
        _time = entry._time;
        _condition = entry._condition;
        _harmCount = entry._harmCount;
    }

    protected internal override void Reset()
    {
        base.Reset();
        Fill(NoEntry);
        _atkSkill = 0;
        _senderPosition = default;
        _changeValue = 0;
        _changeValueExt = 0;
    }
}
