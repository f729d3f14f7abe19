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
    public static void Multiply(in Matrix4x4 a, in SkinMatrix b, out SkinMatrix product)
    {
        Unsafe.SkipInit(out product);
        ref var from = ref Unsafe.AsRef(in b.X.X);
        var x = Vector128.LoadUnsafe(ref from);
        var y = Vector128.LoadUnsafe(ref from, 4);
        var z = Vector128.LoadUnsafe(ref from, 8);
        ref var to = ref Unsafe.AsRef(in product.X.X);
        (x * a.M00 + y * a.M01 + z * a.M02 + Vector128.Create(0, 0, 0, a.M03)).StoreUnsafe(ref to);
        (x * a.M10 + y * a.M11 + z * a.M12 + Vector128.Create(0, 0, 0, a.M13)).StoreUnsafe(ref to, 4);
        (x * a.M20 + y * a.M21 + z * a.M22 + Vector128.Create(0, 0, 0, a.M23)).StoreUnsafe(ref to, 8);
    }
}
