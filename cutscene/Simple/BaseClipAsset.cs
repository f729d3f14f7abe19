using DAraz;
using VeltEngine;

namespace SimpleTimeline;

/// <summary>A stretch of a show, between two of its seconds. By itself it does nothing.</summary>
public partial class BaseClipAsset
{
    public virtual VeltTask OnPlay(ZCancelSource cancelSource) => VeltTask.Completed;

    public virtual void OnPause() { }
}
