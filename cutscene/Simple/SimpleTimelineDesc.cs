using DAraz;
using DAraz.Pool;

namespace SimpleTimeline;

/// <summary>Which show is played, from when on, and who wants to hear of it.</summary>
public sealed class SimpleTimelineDesc : IObjPooled
{
    public string? Address;

    /// <summary>Seconds into the show.</summary>
    public double StartTime;

    public SimpleTimelineAsset? TimelineAsset;
    public ZCancelSource? CancelSource;

    /// <summary><see cref="OnStop"/> comes after <see cref="OnComplete"/> too.</summary>
    public Action? OnPlay, OnStop, OnComplete;

    public void CopyFrom(SimpleTimelineDesc desc) =>
        (Address, StartTime, OnPlay, OnStop, OnComplete) = (desc.Address, desc.StartTime, desc.OnPlay, desc.OnStop, desc.OnComplete);

    public void OnRent() => CancelSource = ZCancelSource.Rent();

    public void OnRecycle()
    {
        ZCancelSource.Return(ref CancelSource);
        (Address, StartTime, TimelineAsset, OnPlay, OnStop, OnComplete) = (null, 0, null, null, null, null);
    }

    public void Recycle() => ZObjectPool<SimpleTimelineDesc>.Shared.Recycle(this);
}
