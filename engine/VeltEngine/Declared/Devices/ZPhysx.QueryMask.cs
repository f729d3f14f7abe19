/*
 * Holds a 128-bit mask in four 32-bit words.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace ZPhysx;

public struct QueryMask(uint word0, uint word1 = 0, uint word2 = 0, uint word3 = 0)
{
    public uint Word0 = word0, Word1 = word1, Word2 = word2, Word3 = word3;
    /// <summary>
    /// Fills only Word0: 1 &lt;&lt; 3 gives 8, and -1 sets all 32 bits there.
    /// </summary>
    public static implicit operator QueryMask(int layerMask) => new((uint)layerMask);
    public void Set(int group) => throw null!;
    public readonly bool Contains(int group) => throw null!;
}
