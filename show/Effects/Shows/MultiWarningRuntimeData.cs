namespace Orvex.ZGame;

/// <summary>One of several areas that will be struck.</summary>
public struct MultiWarningRuntimeData
{
    public bool IsPlaying;
    /// <summary>Where its target is when it is zero.</summary>
    public Vector3 TargetPos;
    public long TargetId;
    public float DelayTime;
    public long EffectId;
    /// <summary>How full it is, and how often it was.</summary>
    public float OverlayPercent;
    public int CurPercentCount;
    public long ArrowEffectUid1, ArrowEffectUid2, ArrowEffectUid3, ArrowEffectUid4;
    public Vector3 ArrowEffectRot1, ArrowEffectRot2, ArrowEffectRot3, ArrowEffectRot4;
}
