/*
 * Leads the transform bound to a track along the points of a path and turns it to face along the
 * present stretch. Bind has each clip load its path by name, play looks up the bound transform,
 * and each frame places it by progress. The track's StartPlace keeps the pose that the first clip
 * found, and gives it back when a clip's playable is destroyed.
 */
using DAraz;
using Magic;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Timeline;

namespace Cutscene;

// Clips that lead something along a stored path.

public sealed class ActorPathTrack : TrackAssetEx<ActorPathBehaviour>, IFirstBindable
{
    internal readonly StartPlace Start = new();

    public void Bind(ITrackBindHandler handler)
    {
        foreach (var clip in Clips)
            (clip.Asset as ActorPath)?.behaviour?.InitData();
    }
}

public sealed class ActorPath : PlayableAssetEx<ActorPathBehaviour>
{
    const string Unnamed = "(请输入路径名称)";

    protected override void OnSetupClip(TimelineClip clip)
    {
        if (string.IsNullOrEmpty(clip.DisplayName))
            clip.DisplayName = behaviour?.Data.PathName is { Length: > 0 } path ? path : Unnamed;
    }
}

/// <summary>Each stretch between two points takes the same part of the clip, however long it is.</summary>
[Serializable]
public sealed class ActorPathBehaviour : PlayableBehaviourEx
{
    const float ShortestWay = 1e-5f;

    public ActorPathData Data = new();

    Transform? transform_;

    public void InitData()
    {
        // A path that is already there is kept, so binding again does not read it a second time.
        if (Data.Path == null && !string.IsNullOrEmpty(Data.PathName))
            Data.Path = ClientPathWayJSONSerialize.PathWayBinaryDeSerialize(Data.PathName);
    }

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        transform_ = director!.GetBinding(track!) switch { Transform bound => bound, Scenode bound => bound.Transform, _ => null };
        if (transform_ is { } moved)
            (track as ActorPathTrack)?.Start.Remember(moved);
        else
            ZDebug.LogError("轨道未绑定演员Transform");
        if (Data.Path is not { Points.Count: > 0 })
            ZDebug.LogError("路点数据为空");
    }

    protected override void OnPlayableDestroyCallback(Playable p) => (track as ActorPathTrack)?.Start.PutBack();

    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        if (transform_ is not { } moved || !moved || Data.Path is not { Points.Count: > 0 and var count } path)
            return;
        if (progress >= 1 || count == 1)
        {
            moved.Position = path.GetWorldPos(path.GetPoint(count - 1)!.Position);
            return;
        }
        // With 5 points and a progress of 0.6, at is 2.4: 0.4 of the way from point 2 to point 3.
        // The return above takes care of the end, where there is no next point.
        var at = Math.Max(progress, 0) * (count - 1);
        var from = (int)at;
        moved.Position = path.GetWorldPos(path.GetPoint(from, from + 1, at - from));
        // Two points in the same place give no direction to face, so the old one stays.
        if (path.GetPoint(from + 1)!.Position - path.GetPoint(from)!.Position is { Length: > ShortestWay } way)
            moved.Forward = way.Normalized;
    }
}
