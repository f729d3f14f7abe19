/*
 * Wraps an int mask with implicit conversions both ways, so masks and ints mix without casts.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct LayerMask
{
    public int Value;
    public static implicit operator int(LayerMask m) => m.Value;
    /// <summary>
    /// The int is stored unshifted: 8 gives Value 8, not 1 &lt;&lt; 8.
    /// </summary>
    public static implicit operator LayerMask(int v) => new() { Value = v };
    public static int NameToLayer(string name) => throw null!;
    public static string LayerToName(int layer) => throw null!;
    public static int GetMask(params string[] names) => throw null!;
}
