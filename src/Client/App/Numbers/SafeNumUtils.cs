using System.Buffers.Binary;
using System.Numerics;

namespace SafeType;

/// <summary>
/// Obfuscates numbers in memory: reverses their byte order, and XORs them with a key of their own. A memory search for a number on the
/// screen then finds nothing.
/// </summary>
internal static class SafeNumUtils
{
    private const int Mask = 0x5A3C96E1;

    private static int counter;

    public static int GetNewKey()
    {
        var word = (uint)++counter * 0x9E3779B1u;
        return (int)(word ^ (word >> 15)) ^ Mask;
    }

    public static int EncodeInt32(int plain, int key) => BinaryPrimitives.ReverseEndianness(plain) ^ key;

    public static int DecodeInt32(int hidden, int key) => BinaryPrimitives.ReverseEndianness(hidden ^ key);

    public static int EncodeFloat(float plain, int key) => EncodeInt32(BitConverter.SingleToInt32Bits(plain), key);

    public static float DecodeFloat(int hidden, int key) => BitConverter.Int32BitsToSingle(DecodeInt32(hidden, key));

    public static long EncodeInt64(long plain, int key) => BinaryPrimitives.ReverseEndianness(plain) ^ key;

    public static long DecodeInt64(long hidden, int key) => BinaryPrimitives.ReverseEndianness(hidden ^ key);

    public static long EncodeDouble(double plain, int key) => EncodeInt64(BitConverter.DoubleToInt64Bits(plain), key);

    public static double DecodeDouble(long hidden, int key) => BitConverter.Int64BitsToDouble(DecodeInt64(hidden, key));

    /// <summary>
    /// Divides two integers without ever throwing: a division by 0 returns 0, and the smallest number divided by −1, which overflows,
    /// returns itself.
    /// </summary>
    public static T Divide<T>(T a, T b) where T : IBinaryInteger<T>
    {
        if (T.IsZero(b))
            return T.Zero;
        return b == -T.One ? unchecked(-a) : a / b;
    }
}
