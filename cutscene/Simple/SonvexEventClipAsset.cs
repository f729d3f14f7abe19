using DAraz;
using Orvex.ZAdare;
using VeltEngine;

namespace SimpleTimeline;

/// <summary>Sounds that begin with the clip, and those that end them.</summary>
public partial class SonvexEventClipAsset
{
    public override VeltTask OnPlay(ZCancelSource cancelSource)
    {
        Post(StartEvents);
        return VeltTask.Completed;
    }

    public override void OnPause() => Post(EndEvents);

    static void Post(List<string>? events)
    {
        foreach (var each in events ?? [])
            ZAdareMgr.Instance.Play(each);
    }
}
