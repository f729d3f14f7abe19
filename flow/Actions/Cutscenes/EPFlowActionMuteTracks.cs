using Orvex.ZGame.Timeline;
using VeltEngine.Timeline;

namespace Weftwright.Logic;

/// <summary>Silences tracks of a cutscene, or brings them back. There are none around other nodes.</summary>
public partial class EPFlowActionMuteTracks
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (node is EPFlowNodeCutscene { MasterDirector: { } director } host && director.Asset is TimelineAsset timeline)
        {
            foreach (var track in timeline.OutputTracks)
                if (FindWish(PathOf(track)) is { } isMuted)
                    CutsceneManager.Instance.SetMuted(host.cutsceneRes!.cutsceneId, track, isMuted);
            Rebuild(director);
        }
        SetToFinish();
    }

    /// <summary>Null when nobody names the track.</summary>
    bool? FindWish(string path) => muteTracksRes!.unmuteTracks?.Contains(path) == true ? false : muteTracksRes.muteTracks?.Contains(path) == true ? true : null;

    /// <summary>Its name behind those of the groups around it.</summary>
    static string PathOf(TrackAsset track)
    {
        var path = track.Name;
        for (var group = track.Group; group; group = group!.Group)
            path = $"{group!.Name}/{path}";
        return path;
    }

    // The pace belongs to what is built anew.
    static void Rebuild(TimelineDirector director)
    {
        var speed = director.Graph.Root(0).Speed;
        director.RebuildGraph();
        var root = director.Graph.Root(0);
        if (speed > 0 && root.IsValid())
            root.Speed = speed;
    }
}
