namespace Halvor.Rendering;

/// <summary>Where within its pixels a camera looks from frame to frame, and how it stood in the last one.</summary>
public sealed class TAAHaltonSequence
{
    const int Length = 1024;

    static readonly Vector2[] sArr_ = [.. Enumerable.Range(0, Length).Select(i => new Vector2(Halton(i, 2), Halton(i, 3)))];

    int index_;

    public Matrix4x4 prevViewProjJittered, prevViewProjNonJittered, currentMatrix;
    internal Matrix4x4 PreviousView, PreviousProjection;
    /// <summary>The present pair of numbers, 0 to 1.</summary>
    public Vector2 currentOffset = Vector2.One;
    public int frameCount;

    /// <summary>From places on the present picture, with their depths, to those on the last one. Step by step: far from the world's origin the product of all would shake.</summary>
    internal Matrix4x4 ToPrevious(in ZCameraData camera) => PreviousProjection * (PreviousView * camera.GetViewMatrix().Inverse * camera.GetGPUProjectionMatrix().Inverse);

    /// <summary>The digits of a number behind the point instead of before it, the last one first.</summary>
    public static float Halton(int index, int radix)
    {
        float share = 1f / radix, result = 0;
        for (; index > 0; index /= radix, share /= radix)
            result += share * (index % radix);
        return result;
    }

    /// <summary>Pairs that fill the square evenly, however many were taken. (0, 0) is none of them.</summary>
    public Vector2 Get()
    {
        if (++index_ >= Length)
            index_ = 1;
        return sArr_[index_];
    }
}
