using System.Runtime.CompilerServices;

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
}
