namespace Halvor.Rendering;

/// <summary>Looks along the sun's light at a square. It sees what lies behind it, towards the sun.</summary>
readonly record struct ShadowCamera(Vector3 Position, Matrix4x4 WorldToCamera, Matrix4x4 Projection)
{
    /// <summary>So much of its range lies beyond the middle of the land.</summary>
    const float Beyond = 0.3f;

    public Matrix4x4 MvpMat => Projection * WorldToCamera;

    public static ShadowCamera CalcCamera(Vector3 position, Quaternion light, float side, float farPlane) =>
        new(position, Matrix4x4.Scale(new Vector3(1, 1, -1)) * Matrix4x4.Trs(position, light, Vector3.One).Inverse, Matrix4x4.Ortho(-side / 2, side / 2, -side / 2, side / 2, -farPlane, 0));

    /// <param name="middle">How far along the light the land lies.</param>
    /// <param name="scale">A little more than the square is seen.</param>
    public static ShadowCamera CalcCamera(in ShadowSquare square, float middle, Quaternion light, float farPlane, float scale) =>
        CalcCamera(light * new Vector3(square.Center.X, square.Center.Y, middle + Beyond * farPlane), light, square.Side * scale, farPlane);
}
