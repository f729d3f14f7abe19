/*
 * Carries preset distances, snap settings and an item size as plain fields; each call of
 * CopyDefaultInitParam builds a new object, so changing one leaves the others alone.
 */
namespace Orvex.ZUi;

/// <summary>Replaces settings of a list view when it starts.</summary>
public sealed class LoopListViewInitParam
{
    public float mDistanceForRecycle0 = 300;
    public float mDistanceForNew0 = 200;
    public float mDistanceForRecycle1 = 300;
    public float mDistanceForNew1 = 200;
    public float mSmoothDumpRate = 0.3f;
    public float mSnapFinishThreshold = 0.01f;
    public float mSnapVecThreshold = 145;
    public float mItemDefaultWithPaddingSize = 100;

    public static LoopListViewInitParam CopyDefaultInitParam() => new();
}
