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
                if (FindWish(track) is { } isMuted)
                    CutsceneManager.Instance.SetMuted(host.cutsceneRes!.cutsceneId, track, isMuted);
            Rebuild(director);
        }
        SetToFinish();
    }

    /// <summary>Null when nobody names the track.</summary>
    bool? FindWish(TrackAsset track) => IsAmong(muteTracksRes!.unmuteTracks, track) ? false : IsAmong(muteTracksRes.muteTracks, track) ? true : null;

    static bool IsAmong(List<string>? paths, TrackAsset track)
    {
        foreach (var path in paths ?? [])
            if (IsPathOf(path, track))
                return true;
        return false;
    }

    /// <summary>A path ends in the name of its track; those of the groups around it come before.</summary>
    static bool IsPathOf(ReadOnlySpan<char> path, TrackAsset track)
    {
        if (!path.EndsWith(track.Name))
            return false;
        path = path[..^track.Name.Length];
        return track.Group is { } group && group ? path is [.. var outer, '/'] && IsPathOf(outer, group) : path.IsEmpty;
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
