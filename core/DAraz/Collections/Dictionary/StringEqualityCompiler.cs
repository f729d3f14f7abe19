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

        /// <summary>Takes in eight characters at a time. The last eight may overlap those before, which saves a loop over the rest.</summary>
        public static int GetHashCode(ReadOnlySpan<char> span)
        {
            var hash = (ulong)span.Length;
            if (span.Length < 4)
            {
                foreach (var c in span)
                    hash = hash << 16 | c;
                return Mix(hash, 0).GetHashCode();
            }
            var i = 0;
            for (; i < span.Length - 8; i += 8)
                hash = Mix(hash ^ Read(span, i), Read(span, i + 4));
            return Mix(hash ^ Read(span, Math.Max(span.Length - 8, 0)), Read(span, span.Length - 4)).GetHashCode();
        }

        static ulong Mix(ulong a, ulong b)
        {
            var high = Math.BigMul(a ^ 0x9E3779B97F4A7C15, b ^ 0xD6E8FEB86659FD93, out var low);
            return high ^ low;
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        static ulong Read(ReadOnlySpan<char> span, int index) =>
            Unsafe.ReadUnaligned<ulong>(ref Unsafe.As<char, byte>(ref Unsafe.Add(ref MemoryMarshal.GetReference(span), index)));
    }
}
