/*
 * Keeps a bone's matrix as three rows of four floats, because the fourth is taken to be 0, 0, 0,
 * 1. The constructor drops that row without checking it, and Whole puts it back. Multiply applies
 * a full matrix after a stored one and stays in the short form.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace VeltEngine;

/// <summary>The upper rows of a matrix that moves vertices with a bone.</summary>
public readonly struct SkinMatrix
{
    public readonly Vector4 X, Y, Z;

    /// <param name="m">has the last row 0, 0, 0, 1</param>
    public SkinMatrix(in Matrix4x4 m)
    {
        // Matrix4x4 lies in memory column by column. Transposed, its first twelve floats are the
        // rows X, Y and Z, and the cast reads just those.
        var rows = m.Transposed;
        this = Unsafe.As<Matrix4x4, SkinMatrix>(ref rows);
    }

    public Matrix4x4 Whole => new()
    {
        M00 = X.X, M01 = X.Y, M02 = X.Z, M03 = X.W,
        M10 = Y.X, M11 = Y.Y, M12 = Y.Z, M13 = Y.W,
        M20 = Z.X, M21 = Z.Y, M22 = Z.Z, M23 = Z.W, M33 = 1,
    };

    /// <param name="a">has the last row 0, 0, 0, 1</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void Multiply(in Matrix4x4 a, in SkinMatrix b, out SkinMatrix product)
    {
        Unsafe.SkipInit(out product);
        ref var from = ref Unsafe.AsRef(in b.X.X);
        // All of b is loaded before the first store, so product may be the same variable as b.
        var x = Vector128.LoadUnsafe(ref from);
        var y = Vector128.LoadUnsafe(ref from, 4);
        var z = Vector128.LoadUnsafe(ref from, 8);
        ref var to = ref Unsafe.AsRef(in product.X.X);
        Row(a.M00, a.M01, a.M02, a.M03).StoreUnsafe(ref to);
        Row(a.M10, a.M11, a.M12, a.M13).StoreUnsafe(ref to, 4);
        Row(a.M20, a.M21, a.M22, a.M23).StoreUnsafe(ref to, 8);

        // The unstored last row of b would add only aw, to the fourth float: row 1, 0, 0, 5 of a
        // with 2 in b.X.W gives 1 * 2 + 5 = 7.
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        Vector128<float> Row(float ax, float ay, float az, float aw) =>
            Vector128.MultiplyAddEstimate(x, Vector128.Create(ax), Vector128.MultiplyAddEstimate(y, Vector128.Create(ay), Vector128.MultiplyAddEstimate(z, Vector128.Create(az), Vector128.Create(0, 0, 0, aw))));
    }
}
