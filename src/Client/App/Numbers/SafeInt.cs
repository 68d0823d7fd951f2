namespace SafeType;

/// <summary>
/// An int that is obfuscated in memory. It calculates and compares like the plain number, but never throws: a division by zero gives 0, and
/// a result with a float is truncated to a whole number within the range of an int.
/// </summary>
public struct SafeInt : IEquatable<SafeInt>, IFormattable
{
    private int cryptoKey;
    private int hiddenValue;

    public SafeInt(int plain) => v = plain;

    public int v
    {
        readonly get => SafeNumUtils.DecodeInt32(hiddenValue, cryptoKey);
        set
        {
            cryptoKey = SafeNumUtils.GetNewKey();
            hiddenValue = SafeNumUtils.EncodeInt32(value, cryptoKey);
        }
    }

    public static implicit operator SafeInt(int plain) => new(plain);

    public static implicit operator int(SafeInt number) => number.v;

    public static SafeInt operator +(SafeInt a, SafeInt b) => a.v + b.v;

    public static SafeInt operator -(SafeInt a, SafeInt b) => a.v - b.v;

    public static SafeInt operator *(SafeInt a, SafeInt b) => a.v * b.v;

    public static SafeInt operator /(SafeInt a, SafeInt b) => SafeNumUtils.Divide(a.v, b.v);

    public static SafeInt operator +(SafeInt a, float b) => (int)(a.v + b);

    public static SafeInt operator -(SafeInt a, float b) => (int)(a.v - b);

    public static SafeInt operator *(SafeInt a, float b) => (int)(a.v * b);

    public static SafeInt operator /(SafeInt a, float b) => (int)(a.v / b);

    public static SafeInt operator +(float a, SafeInt b) => (int)(a + b.v);

    public static SafeInt operator -(float a, SafeInt b) => (int)(a - b.v);

    public static SafeInt operator *(float a, SafeInt b) => (int)(a * b.v);

    public static SafeInt operator /(float a, SafeInt b) => (int)(a / b.v);

    public readonly bool Equals(SafeInt other) => v == other.v;

    public override readonly bool Equals(object? other) => other is SafeInt number && Equals(number);

    public override readonly int GetHashCode() => v.GetHashCode();

    public override readonly string ToString() => v.ToString();

    public readonly string ToString(IFormatProvider? provider) => v.ToString(provider);

    public readonly string ToString(string? format, IFormatProvider? provider = null) => v.ToString(format, provider);
}
