using SafeType;

namespace GameHost;

/// <summary>An int that cannot be read in memory. Unlike <see cref="SafeInt"/>, it keeps the key of its first write.</summary>
internal struct ObfuscatedInt
{
    private int stored;
    private int key;

    public int Value
    {
        readonly get => stored ^ key;
        set
        {
            if (key == 0)
                key = SafeNumUtils.GetNewKey() | 1;
            stored = value ^ key;
        }
    }
}
