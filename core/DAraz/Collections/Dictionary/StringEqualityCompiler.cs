using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace DAraz.Pool.Collections;

public static partial class ZDictionary
{
    /// <summary>The comparer of texts as keys. It hashes a text and a span of the same characters alike, so that either finds the key.</summary>
    internal sealed class StringEqualityCompiler : IEqualityComparer<string>
    {
        public static readonly StringEqualityCompiler Default = new();

        public bool Equals(string? x, string? y) => string.Equals(x, y);

        public int GetHashCode(string? obj) => GetHashCode(obj.AsSpan());

        public static bool Equals(ReadOnlySpan<char> a, ReadOnlySpan<char> b) => a.SequenceEqual(b);

        public static int GetHashCode(ReadOnlySpan<char> span)
        {
            uint rp0 = 0, rp1 = 0;
            foreach (var pair in MemoryMarshal.Cast<char, uint>(span))
            {
                rp0 += pair;
                Block(ref rp0, ref rp1);
            }
            if ((span.Length & 1) != 0)
                rp0 += span[^1];
            Block(ref rp0, ref rp1);

            var length = (uint)span.Length * sizeof(char);
            rp0 = (rp0 ^ length) + (rp1 ^ length);
            rp1 = (rp1 ^ length) + rp0;
            Mix(ref rp0, ref rp1);
            return (int)rp0;
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        static void Block(ref uint rp0, ref uint rp1)
        {
            rp1 ^= rp0;
            Mix(ref rp0, ref rp1);
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        static void Mix(ref uint rp0, ref uint rp1)
        {
            rp0 = BitOperations.RotateLeft(rp0, 20) + rp1;
            rp1 = BitOperations.RotateLeft(rp1, 9);
            rp0 ^= rp1;
            rp1 = BitOperations.RotateLeft(rp1, 27);
            rp0 = BitOperations.RotateLeft(rp0 + rp1, 19);
        }
    }
}
