namespace GameHost;

/// <summary>
/// Stores a unit's values by id. No unit type registers this provider, since battles use <see cref="AttributeManager"/>. An id without
/// storage throws an exception.
/// </summary>
public sealed partial class UnitAttributeManager : IBattleProvider
{
    /// <summary>Factor by which fractional attribute values are multiplied to store them as integers. It keeps three decimals.</summary>
    private const float Thousandths = 1000f;

    private readonly int[] attributes = new int[(int)Attribute.Count];
    private readonly string?[] strAttributes = new string?[(int)StringAttribute.Count];

    public CUnit? Unit { get; private set; }

    public void OnRegisterCUnit(CUnit _unit) => Unit = _unit;

    public int GetInt(int _id) => attributes[_id];
    public void SetInt(int _id, int _value) => attributes[_id] = _value;
    public float GetFloat(int _id) => GetInt(_id) / Thousandths;
    public void SetFloat(int _id, float _value) => SetInt(_id, (int)(_value * Thousandths));
    public bool GetBool(int _id) => GetInt(_id) != 0;
    public void SetBool(int _id, bool _value) => SetInt(_id, _value ? 1 : 0);
    public string? GetString(int _id) => strAttributes[_id];
    public void SetString(int _id, string? _value) => strAttributes[_id] = _value;

    public int GetInt(Attribute _id) => GetInt((int)_id);
    public void SetInt(Attribute _id, int _value) => SetInt((int)_id, _value);
    public float GetFloat(Attribute _id) => GetFloat((int)_id);
    public void SetFloat(Attribute _id, float _value) => SetFloat((int)_id, _value);
    public bool GetBool(Attribute _id) => GetBool((int)_id);
    public void SetBool(Attribute _id, bool _value) => SetBool((int)_id, _value);
    public string? GetString(StringAttribute _id) => GetString((int)_id);
    public void SetString(StringAttribute _id, string? _value) => SetString((int)_id, _value);
}
