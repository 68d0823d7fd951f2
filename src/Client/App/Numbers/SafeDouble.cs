/*
 * Stores a double as an encoded long next to its key and decodes it on each read. The constructor
 * and the conversions go through v, so arithmetic runs on plain doubles, and storing the result
 * encodes it anew.
 */
namespace SafeType;

/// <summary>A double that is obfuscated in memory. It calculates and compares like the plain number.</summary>
public struct SafeDouble : IEquatable<SafeDouble>, IFormattable
{
    private int cryptoKey;
    private long hiddenValue;

    public SafeDouble(double plain) => v = plain;

    public double v
    {
        readonly get => SafeNumUtils.DecodeDouble(hiddenValue, cryptoKey);
        set
        {
            // The two fields decode only as a pair, so each write replaces both; comparisons
            // therefore use v, not the stored bits.
            cryptoKey = SafeNumUtils.GetNewKey();
            hiddenValue = SafeNumUtils.EncodeDouble(value, cryptoKey);
        }
    }

    public static implicit operator SafeDouble(double plain) => new(plain);

    public static implicit operator double(SafeDouble number) => number.v;

    public readonly bool Equals(SafeDouble other) => v == other.v;

    /// <summary>
    /// A boxed plain double is not equal, even if it holds the same number.
    /// </summary>
    public override readonly bool Equals(object? other) => other is SafeDouble number && Equals(number);

    public override readonly int GetHashCode() => v.GetHashCode();

    public override readonly string ToString() => v.ToString();

    public readonly string ToString(IFormatProvider? provider) => v.ToString(provider);

    public readonly string ToString(string? format, IFormatProvider? provider = null) => v.ToString(format, provider);
}
