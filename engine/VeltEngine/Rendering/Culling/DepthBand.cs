namespace VeltEngine;

/// <summary>Near things hide far ones, and few steps leave long runs of the same.</summary>
static class DepthBand
{
    public const int Count = 8;

    /// <summary>Steps at 2, 8, 32, 128, 512, 2048 and 8192.</summary>
    public static int Of(float depth) => Math.Clamp((int)(BitsOf(depth) >> 24) - 63, 0, Count - 1);

    /// <summary>The bits of positive floats are in the order of their values.</summary>
    public static uint BitsOf(float depth) => BitConverter.SingleToUInt32Bits(MathF.Max(depth, 0));

    /// <param name="row">the third of the camera's matrix</param>
    public static float DepthOf(Vector4 row, Vector3 at) => -(row.X * at.X + row.Y * at.Y + row.Z * at.Z + row.W);
}
