namespace VeltEngine;

/// <summary>The upper rows of a matrix that moves vertices with a bone.</summary>
public readonly struct SkinMatrix(in Matrix4x4 m)
{
    public readonly Vector4 X = m.GetRow(0), Y = m.GetRow(1), Z = m.GetRow(2);

    internal Matrix4x4 Whole => new()
    {
        M00 = X.X, M01 = X.Y, M02 = X.Z, M03 = X.W, M10 = Y.X, M11 = Y.Y, M12 = Y.Z, M13 = Y.W, M20 = Z.X, M21 = Z.Y, M22 = Z.Z, M23 = Z.W, M33 = 1,
    };
}
