using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// A status effect that is active on a unit or on its way there. It has one owner at a time: the pool, the hit that carries it, or the
/// <see cref="BufferManager"/> that admitted it. Values that are the same for every hit are read from its entry in the skill tables.
/// </summary>
public abstract class StatusEffect : PooledRecord
{
    public StatusEffectKey _key;
    public int _sid;
    public Harm_Type _harmType = Harm_Type.Physics;
    public float _percent;
    public int _offset;

    /// <summary>Duration and elapsed time in seconds.</summary>
    public float _time, _timeCur;

    /// <summary>Whether the effect has expired. It is ended later, together with all other expired effects.</summary>
    public bool _timeOver;

    /// <summary>
    /// The unit, commander or trap that sent the effect. It may no longer exist, so the effect also stores the sender's attack and other
    /// values at the time of the hit.
    /// </summary>
    public HitSenderRef Sender;

    /// <summary>The follow-ups that have led to the effect, and so to all that it does later.</summary>
    internal FollowUpChain? Cause;

    public int _atkBaseS;
    public int _atkExtS;
    public float _additionalDamagePercent_Phy;
    public float _additionalDamagePercent_Mag;
    public float _armorBreakValue;
    public float _armorBreakPercent;
    public Vector3 _targetPosition;
    public int _targetCount;

    /// <summary>Whether the effect has ended. All lookups ignore an ended effect, which only waits to return to the pool.</summary>
    public bool HasEnded { get; internal set; }

    /// <summary>The <see cref="Identifiers"/> marker that the effect leaves on its carrier; 0 for none.</summary>
    public abstract int _identifiers { get; }

    public abstract SBuffType _sbuffType { get; }

    public abstract int _sbuffLev { get; }

    public abstract SBuffSbuffCategory _sbuffCategory { get; }

    /// <summary>Maximum number of these effects on a unit; 0 for no limit.</summary>
    public abstract int _additive_s_num { get; }

    /// <summary>Determines what happens when a unit already has the maximum number of stacks; see <see cref="IsRefreshed"/>.</summary>
    public abstract int _additive_s { get; }

    /// <summary>Whether the effect lasts for a time, can stack and can be removed. False for a one-time change, such as damage.</summary>
    public abstract bool IsLasting { get; }

    /// <summary>
    /// Whether a new effect only restarts this effect's time when the unit already has the maximum number of stacks. If false, the new
    /// effect replaces this one.
    /// </summary>
    public bool IsRefreshed => _additive_s == 2;

    public int SenderAttack => _atkBaseS + _atkExtS;

    /// <summary>Whether the effect has this key or gives its unit this marker. A default key and the marker 0 match no effect.</summary>
    public bool Matches(in StatusEffectKey key, int marker) =>
        (marker > 0 && _identifiers == marker) || (_key == key && key != default);

    /// <summary>
    /// Marks the effect as expired. Only the list that holds the effect may call this;
    /// all other code calls <see cref="ActiveStatusEffectList{T}.Expire"/>.
    /// </summary>
    internal void Expire() => (_timeCur, _timeOver) = (_time, true);

    /// <summary>Restarts the effect's time because of a new one, even if it has just expired.</summary>
    internal void Restart(StatusEffect newcomer) => (_timeCur, _timeOver, Cause) = (0f, false, newcomer.Cause);

    internal void AddDamage(float physical, float magic)
    {
        _additionalDamagePercent_Phy += physical;
        _additionalDamagePercent_Mag += magic;
    }

    /// <summary>Damages (negative amount) or heals the carrier, the unit that has the effect, on behalf of the effect's sender.</summary>
    internal void ChangeHp(CUnit carrier, int amount, SBuffType buffType) =>
        ChangeHp(carrier, carrier, amount, _harmType, buffType, addsDamageBonus: true);

    /// <summary>
    /// Damages (negative amount) or heals any target on behalf of the effect's sender. Armour penetration is calculated from the defence of
    /// the carrier, the unit that has the effect.
    /// </summary>
    internal void ChangeHp(CUnit carrier, CUnit target, int amount, Harm_Type type, SBuffType buffType, bool addsDamageBonus)
    {
        using var cause = new RoutineContext(Cause);
        target.Attributes.UpdateHp(ref amount, type, new HitSource
        {
            Sender = Sender.FindUnit(carrier.BFLogic),
            Hero = Sender.FindHero(carrier.BFLogic),
            TrapCamp = Sender.TrapCamp,
            Sid = _sid,
            TickType = buffType,
            ArmorBreakValue = _armorBreakValue + carrier.DefUpdate * _armorBreakPercent,
            PhysicalBonus = addsDamageBonus ? _additionalDamagePercent_Phy : 0f,
            MagicBonus = addsDamageBonus ? _additionalDamagePercent_Mag : 0f,
        });
    }

    protected internal override void Reset()
    {
        HasEnded = false;
        _key = default;
        _sid = 0;
        _harmType = Harm_Type.Physics;
        _percent = 0f;
        _offset = 0;
        _time = 0f;
        _timeCur = 0f;
        _timeOver = false;
        Sender = default;
        Cause = null;
        _atkBaseS = 0;
        _atkExtS = 0;
        _targetPosition = default;
        _targetCount = 0;
        _additionalDamagePercent_Phy = 0f;
        _additionalDamagePercent_Mag = 0f;
        _armorBreakValue = 0f;
        _armorBreakPercent = 0f;
    }
}
