namespace Orvex.ZUi;

/// <summary>How the cells of a grid view come to rest.</summary>
public sealed class ZLoopGridViewInitParam
{
    public float mSmoothDumpRate = 0.3f;
    public float mSnapFinishThreshold = 0.01f;
    public float mSnapVecThreshold = 145;

    public static ZLoopGridViewInitParam CopyDefaultInitParam() => new();
}
