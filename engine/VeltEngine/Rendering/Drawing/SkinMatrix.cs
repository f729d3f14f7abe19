namespace VeltEngine;

/// <summary>The upper rows of a matrix that moves vertices with a bone.</summary>
public readonly struct SkinMatrix(in Matrix4x4 m)
{
    public readonly Vector4 X = m.GetRow(0), Y = m.GetRow(1), Z = m.GetRow(2);
}
