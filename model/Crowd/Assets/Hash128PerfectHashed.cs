/*
 * Lets PerfectHash place a Hash128, by mixing its four 32-bit parts into one number that wraps on
 * overflow.
 */
namespace Orvex.ZGame;

public readonly record struct Hash128PerfectHashed(Hash128 Value) : IPerfectHashedValue
{
    public uint InitialHash() => unchecked(
        (uint)Value.Low * 0xB492BF15 + (uint)(Value.Low >> 32) * 0xD37220E3 + (uint)Value.High * 0x7AA2C2BD + (uint)(Value.High >> 32) * 0xE16BC89D + 0x7AA07CD3);

    /// <summary>
    /// The product is a long, so tries below 2^20 cannot overflow it, and the result stays below
    /// prime.
    /// </summary>
    public uint HashFunc(int prime, int k) => unchecked((uint)(InitialHash() * (long)k % prime));
}
