using System.Numerics;

namespace GameHost;

/// <summary>
/// An effect on its way to a soldier, or on him. It has one owner at a time: the pool, the message that carries it, or the
/// <see cref="BufferManager"/> that admitted it. What is the same for every hit is read from the skill's entry.
/// </summary>
public abstract class EffectRecord : PooledRecord
{
    public EffectKey _key;
    public int _sid;
    public Harm_Type _harmType = Harm_Type.Physics;
    public float _percent;
    public int _offset;

    /// <summary>Seconds that it lasts, and that it has lasted.</summary>
    public float _time, _timeCur;

    /// <summary>Its time has run out; the next sweep ends it.</summary>
    public bool _timeOver;

    // The sender and his values when the hit was made.
    public HitSender Sender;
    public int _atkBaseS;
    public int _atkExtS;
    public float _additionalDamagePercent_Phy;
    public float _additionalDamagePercent_Mag;
    public float _armorBreakValue;
    public float _armorBreakPercent;
    public Vector3 _targetPosition;
    public int _targetCount;

    /// <summary>Its carrier is done with it. It only waits to go back to the pool, and no lookup finds it.</summary>
    public bool HasEnded { get; internal set; }

    /// <summary>The <see cref="Identifiers"/> marker that it leaves on its carrier; 0 for none.</summary>
    public abstract int _identifiers { get; }

    public abstract SBuffType _sbuffType { get; }

    public abstract int _sbuffLev { get; }

    public abstract SBuffSbuffCategory _sbuffCategory { get; }

    /// <summary>How many of its kind a soldier can carry; 0 for any number.</summary>
    public abstract int _additive_s_num { get; }

    /// <summary>What one more than that does: see <see cref="IsRefreshed"/>.</summary>
    public abstract int _additive_s { get; }

    /// <summary>A state of its carrier, which stacks and can be cleaned away; otherwise a deed that is done once.</summary>
    public abstract bool IsLasting { get; }

    /// <summary>One too many starts the time of this one anew, and does not take its place.</summary>
    public bool IsRefreshed => _additive_s == 2;

    public int SenderAttack => _atkBaseS + _atkExtS;

    /// <summary>Has this key or this marker; no key and no marker match nothing.</summary>
    public bool Matches(in EffectKey key, int identifiers) =>
        (identifiers > 0 && _identifiers == identifiers) || (_key == key && key != default);

    /// <summary>For the list that holds it; see <see cref="ActiveEffectList{T}.Expire"/>.</summary>
    internal void Expire() => (_timeCur, _timeOver) = (_time, true);

    /// <summary>Begins its time anew, also when that has just run out.</summary>
    public void Restart() => (_timeCur, _timeOver) = (0f, false);

    internal void AddDamage(float physical, float magic)
    {
        _additionalDamagePercent_Phy += physical;
        _additionalDamagePercent_Mag += magic;
    }

    /// <summary>Hurts or heals its carrier in the name of its sender.</summary>
    internal void ChangeHp(CUnit carrier, int amount, SBuffType buffType) =>
        ChangeHp(carrier, carrier, amount, _harmType, buffType, isRaised: true);

    /// <summary>The same for any <paramref name="target"/>. The armour that it breaks is measured on its carrier.</summary>
    internal void ChangeHp(CUnit carrier, CUnit target, int amount, Harm_Type type, SBuffType buffType, bool isRaised)
    {
        var (magic, physical) = isRaised ? (_additionalDamagePercent_Mag, _additionalDamagePercent_Phy) : (0f, 0f);
        target.Attributes.UpdateHp(
            _armorBreakValue + carrier.DefUpdate * _armorBreakPercent, magic, physical, ref amount, target.MaxHp, type,
            Sender.FindUnit(carrier.BFLogic), Sender.FindHero(carrier.BFLogic), Sender.TrapCamp, _sid, 0, buffType, 0f);
    }

    protected internal override void Reset()
    {
        (HasEnded, _key, _sid, _harmType) = (false, default, 0, Harm_Type.Physics);
        (_percent, _offset, _time, _timeCur, _timeOver) = (0f, 0, 0f, 0f, false);
        (Sender, _atkBaseS, _atkExtS, _targetPosition, _targetCount) = (default, 0, 0, default, 0);
        (_additionalDamagePercent_Phy, _additionalDamagePercent_Mag, _armorBreakValue, _armorBreakPercent) = (0f, 0f, 0f, 0f);
    }
}
