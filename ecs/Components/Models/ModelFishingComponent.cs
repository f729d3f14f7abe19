/*
 * Keeps fishing state: line and fishing flags, rod and fish configuration, fish position and size,
 * and hand offset.
 */
namespace Orvex.ZGame;

public struct ModelFishingComponent
{
    public bool NeedCreateFishingLine;
    public bool IsFishing;
    public int RodConfigId;
    public Vector3 FishPos;
    public int FishConfigId;
    public int FishSize;
    public float FishScale;
    public float Anim2DMixY;
    public Vector3 HandIKPosOffset;
}
