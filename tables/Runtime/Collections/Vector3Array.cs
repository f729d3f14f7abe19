/*
 * Decodes 3D vectors from consecutive 12-byte slots and copies them out as colors or as a pooled
 * list.
 */
using DAraz.Pool.Collections;

namespace Halvor.Table;

public sealed class Vector3Array : StoredArray<Vector3>
{
    public static readonly Vector3Array Empty = new();

    protected override Vector3 GetValue(int x) => Proxy.ReadVector3(12 * x);

    /// <summary>
    /// The three components fill the first three color channels and the fourth is set to 1; an
    /// empty array gives an empty result.
    /// </summary>
    public VeltEngine.Color[] ToColorArray()
    {
        var colors = new VeltEngine.Color[Length];
        for (var i = 0; i < colors.Length; i++)
            colors[i] = new(this[i].X, this[i].Y, this[i].Z, 1);
        return colors;
    }

    /// <summary>The elements in a rented list, which the caller returns.</summary>
    public ZList<Vector3> ToZList()
    {
        var list = ZList<Vector3>.Rent(8, false);
        foreach (var v in this)
            list.Add(v);
        return list;
    }
}
