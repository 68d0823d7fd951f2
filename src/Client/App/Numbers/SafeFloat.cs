namespace SafeType;

/// <summary>A float that is obfuscated in memory. It calculates and compares like the plain number.</summary>
public struct SafeFloat : IEquatable<SafeFloat>, IFormattable
{
    private int cryptoKey;
    private int hiddenValue;

    public SafeFloat(float plain) => v = plain;

    public float v
    {
        readonly get => SafeNumUtils.DecodeFloat(hiddenValue, cryptoKey);
        set
        {
            cryptoKey = SafeNumUtils.GetNewKey();
            hiddenValue = SafeNumUtils.EncodeFloat(value, cryptoKey);
        }
    }

    public static implicit operator SafeFloat(float plain) => new(plain);

    public static implicit operator float(SafeFloat number) => number.v;

    // A SafeInt combined with a plain float is truncated to a whole number. Combined with a SafeFloat it must keep its fraction.

    public static float operator +(SafeFloat a, SafeInt b) => a.v + b.v;

    public static float operator +(SafeInt a, SafeFloat b) => a.v + b.v;

    public static float operator -(SafeFloat a, SafeInt b) => a.v - b.v;

    public static float operator -(SafeInt a, SafeFloat b) => a.v - b.v;

    public static float operator *(SafeFloat a, SafeInt b) => a.v * b.v;

    public static float operator *(SafeInt a, SafeFloat b) => a.v * b.v;

    public static float operator /(SafeFloat a, SafeInt b) => a.v / b.v;

    public static float operator /(SafeInt a, SafeFloat b) => a.v / b.v;

    public readonly bool Equals(SafeFloat other) => v == other.v;

    public override readonly bool Equals(object? other) => other is SafeFloat number && Equals(number);

    public override readonly int GetHashCode() => v.GetHashCode();

    public override readonly string ToString() => v.ToString();

    public readonly string ToString(IFormatProvider? provider) => v.ToString(provider);

    public readonly string ToString(string? format, IFormatProvider? provider = null) => v.ToString(format, provider);
}
