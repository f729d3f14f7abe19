using DAraz.Pool.Collections;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrActionInfoComponent : IDisposable
{
    public int ActionId;
    public string? LongName;
    public bool SyncServer;
    public bool IsDanceTogether;
    public float NormalizedTime;

    /// <summary>Negative when the clips say how long the action lasts.</summary>
    public float PersistTime;
    public bool IgnoreAnimLoop;
    public bool AsWholeCycle;
    public double StartTime;
    public bool IsForceUpper;
    public bool IsStopIK;
    public int MountId;
    public int MountSize;
    public int ActionEmoteId;
    public bool ReplaceActionEmote;
    public bool IsUpper;
    public ZList<ActionClipInfo>? Clips;
    public int CurIdx;
    public float CurIdxPassedTime;
    public int CameraLoop;
    public bool Movable;
    public bool SyncSystemTime;
    public bool Started;
    public float LookAtBodyWeight;
    public string? Audio;

    /// <summary>Played once the loop is over.</summary>
    public ActionClipInfo? LastEndClip;
    public double LastEndPassedTime;

    public void Dispose()
    {
        ZList<ActionClipInfo>.Return(ref Clips);
        ActionClipInfo.Return(ref LastEndClip);
        this = default;
    }
}
