/*
 * Checks number types that keep their value in a disguised form but calculate and compare like
 * ordinary numbers. Values go in by implicit or explicit conversion and come out through v. The
 * tests cover results at the limits of the range, comparison, exact storage of floats and the
 * bytes held in memory.
 */
using System.Runtime.InteropServices;
using SafeType;
using Xunit;

public sealed class SafeNumberTests
{
    [Fact]
    public void Integer_arithmetic_never_throws()
    {
        // Integer division by zero gives 0 and overflow wraps round. Mixed float results are cut
        // towards zero, so 10.9 - 3 = 7.9 becomes 7; infinity becomes the largest integer and NaN
        // becomes 0.
        SafeInt seven = 7, lowest = int.MinValue, three = 3, highest = int.MaxValue;
        SafeInt64 lowestLong = long.MinValue;
        (SafeInt Result, int Expected)[] cases =
        [
            (seven / 0, 0), (-7 / (SafeInt)2, -3), (lowest / -1, int.MinValue), (-lowest, int.MinValue), (highest + 1, int.MinValue),
            (three + 0.5f, 3), ((SafeInt)(-3) * 0.5f, -1), (10 - three, 7), (10.9f - three, 7),
            ((SafeInt)1 / 0f, int.MaxValue), ((SafeInt)0 / 0f, 0), (default, 0),
        ];
        Assert.All(cases, c => Assert.Equal(c.Expected, c.Result.v));
        Assert.Equal(long.MinValue, (lowestLong / -1).v);
        // As a double the product is one above the largest long, so it is capped, while the
        // integer division by -1 above wraps.
        Assert.Equal(long.MaxValue, (lowestLong * -1.0).v);
        Assert.Equal(0, (lowestLong / 0).v);
    }

    [Fact]
    public void Safe_numbers_compare_by_value()
    {
        SafeInt three = 3, other = 3;
        SafeFloat nan = float.NaN, one = 1f;
        Assert.True(three == 3 && three == other && three != 4 && three < 3.5f && 4 > three);
        // Equals also compares the type: a SafeFloat of 3 does not equal a SafeInt of 3.
        Assert.True(three.Equals((object)other) && !three.Equals((object)(SafeFloat)3f) && !three.Equals(null));
        Assert.Equal(3.GetHashCode(), three.GetHashCode());
        Assert.False(nan < 1f || nan >= 1f || nan == float.NaN);
        Assert.True(nan != 1f);
        Assert.Equal(float.PositiveInfinity, one / 0);
        Assert.Equal(1.5f, (SafeFloat)0.5f * three);
        Assert.Equal("1.50", ((SafeDouble)1.5).ToString("0.00"));
    }

    [Fact]
    public void Floats_round_trip_bit_for_bit()
    {
        // Bits are compared because NaN is not equal to itself and == cannot tell negative zero
        // from zero.
        foreach (var bits in new[] { 0x7FC00123, unchecked((int)0x80000000), 0x7F800000, 1, 0x3F800000 })
            Assert.Equal(bits, BitConverter.SingleToInt32Bits(((SafeFloat)BitConverter.Int32BitsToSingle(bits)).v));
        foreach (var bits in new[] { 0x7FF8000000000123, long.MinValue, 1, 0x3FF0000000000000 })
            Assert.Equal(bits, BitConverter.DoubleToInt64Bits(((SafeDouble)BitConverter.Int64BitsToDouble(bits)).v));
    }

    [Fact]
    public void SafeInt_hides_its_value_with_a_fresh_key()
    {
        var seen = new HashSet<string>();
        for (var i = 0; i < 1000; i++)
        {
            SafeInt gold = 123456;
            var memory = MemoryMarshal.AsBytes(new ReadOnlySpan<SafeInt>(in gold));
            // The plain bytes of the number must not occur anywhere in the struct, and the same
            // number must look different in each of the 1000 rounds.
            Assert.Equal(-1, memory.IndexOf(BitConverter.GetBytes(123456)));
            Assert.True(seen.Add(Convert.ToHexString(memory)));
            Assert.Equal(123456, gold.v);
        }
    }
}
