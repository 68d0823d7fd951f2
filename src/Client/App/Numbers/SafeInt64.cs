namespace SafeType;

/// <summary>
/// A long that is obfuscated in memory. It calculates and compares like the plain number, but never throws: a division by zero gives 0, and
/// a result with a double is truncated to a whole number within the range of a long.
/// </summary>
public struct SafeInt64 : IEquatable<SafeInt64>, IFormattable
{
    private int cryptoKey;
    private long hiddenValue;

    public SafeInt64(long plain) => v = plain;

    public long v
    {
        readonly get => SafeNumUtils.DecodeInt64(hiddenValue, cryptoKey);
        set
        {
            cryptoKey = SafeNumUtils.GetNewKey();
            hiddenValue = SafeNumUtils.EncodeInt64(value, cryptoKey);
        }
    }

    public static implicit operator SafeInt64(long plain) => new(plain);

    public static implicit operator long(SafeInt64 number) => number.v;

    public static SafeInt64 operator +(SafeInt64 a, SafeInt64 b) => a.v + b.v;

    public static SafeInt64 operator -(SafeInt64 a, SafeInt64 b) => a.v - b.v;

    public static SafeInt64 operator *(SafeInt64 a, SafeInt64 b) => a.v * b.v;

    public static SafeInt64 operator /(SafeInt64 a, SafeInt64 b) => SafeNumUtils.Divide(a.v, b.v);

    public static SafeInt64 operator +(SafeInt64 a, double b) => (long)(a.v + b);

    public static SafeInt64 operator -(SafeInt64 a, double b) => (long)(a.v - b);

    public static SafeInt64 operator *(SafeInt64 a, double b) => (long)(a.v * b);

    public static SafeInt64 operator /(SafeInt64 a, double b) => (long)(a.v / b);

    public static SafeInt64 operator +(double a, SafeInt64 b) => (long)(a + b.v);

    public static SafeInt64 operator -(double a, SafeInt64 b) => (long)(a - b.v);

    public static SafeInt64 operator *(double a, SafeInt64 b) => (long)(a * b.v);

    public static SafeInt64 operator /(double a, SafeInt64 b) => (long)(a / b.v);

    public readonly bool Equals(SafeInt64 other) => v == other.v;

    public override readonly bool Equals(object? other) => other is SafeInt64 number && Equals(number);

    public override readonly int GetHashCode() => v.GetHashCode();

    public override readonly string ToString() => v.ToString();

    public readonly string ToString(IFormatProvider? provider) => v.ToString(provider);

    public readonly string ToString(string? format, IFormatProvider? provider = null) => v.ToString(format, provider);
}
