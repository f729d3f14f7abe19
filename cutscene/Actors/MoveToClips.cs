/*
 * Moves the transform bound to a track from its pose at the start of a clip to a point, or to the
 * closest place on a path. Bind gives the director the actor's Holder, which a clip reads back
 * when it plays, so the actor must be bound before. PrepareFrameCallback then takes a target and
 * sets the pose by the time of the clip. The clips share their track's StartPlace: the first to
 * play stores the pose, and the first to be destroyed puts it back.
 */
using Magic;
using VeltEngine;
using VeltEngine.Camrig;
using VeltEngine.Timeline;

namespace Cutscene;

// Clips that bring an actor somewhere.

public sealed class MoveToTrack : TrackAssetEx<MoveToBehaviour>, ISecondBindable
{
    internal readonly StartPlace Start = new();

    public void Bind(ITrackBindHandler handler)
    {
        if (handler.ActorOf(this) is { } actor)
            handler.director!.SetBinding(this, actor.Holder);
    }
}

public sealed class MoveToClip : PlayableAssetEx<MoveToBehaviour>;

/// <summary>From where he is when the clip begins to its target, each number along a curve of its own. Angles go from 0 to 360, and so take the long way round.</summary>
[Serializable]
public sealed partial class MoveToBehaviour : PlayableBehaviourEx
{
    const int PathSteps = 4;

    public MoveToMode Mode;

    /// <summary>Whether the target may move while he is on his way.</summary>
    public DynamicMode Dynamic;
    public ExposedReference<Transform> PointTarget;
    public ExposedReference<CamrigPath> PathTarget;
    public List<Vector3> PointTargets = [];

    public bool ShouldMoveX = true, ShouldMoveY = true, ShouldMoveZ = true, ShouldRotateX = true, ShouldRotateY = true, ShouldRotateZ = true;
    public KeyframeCurve CurveMoveX = Line(), CurveMoveY = Line(), CurveMoveZ = Line(), CurveRotateX = Line(), CurveRotateY = Line(), CurveRotateZ = Line();

    /// <summary>Where he begins in a preview.</summary>
    public ExposedReference<Transform> PreviewPosition;

    Transform? source_;
    Vector3 from, fromAngles, to, toAngles;
    bool hasTarget;

    protected override void OnPlayableCreateCallback(Playable p) => (source_, hasTarget) = (null, false);

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        (source_, hasTarget) = (director!.GetBinding(track!) as Transform, false);
        if (source_ is not { } moved)
            return;
        (track as MoveToTrack)?.Start.Remember(moved);
        (from, fromAngles) = (moved.Position, moved.Rotation.EulerAngles);
    }

    protected override void OnPlayableDestroyCallback(Playable p) => (track as MoveToTrack)?.Start.PutBack();

    protected override void PrepareFrameCallback(Playable p, FrameInfo f)
    {
        // A target is taken once and kept, unless Dynamic asks for it anew in each frame. If none
        // is found, nothing moves in this frame and the next one tries again.
        if (source_ is not { } moved || !moved || (!hasTarget || Dynamic == DynamicMode.Dynamic) && !TakeTarget(moved))
            return;
        // A clip without length counts as finished, which also avoids a division by 0.
        var t = MaxTime > 0 ? (float)(CurTime / MaxTime) : 1;
        var (place, angles) = (moved.Position, moved.Rotation.EulerAngles);
        moved.SetPositionAndRotation(
            new(At(ShouldMoveX, CurveMoveX, from.X, to.X, place.X), At(ShouldMoveY, CurveMoveY, from.Y, to.Y, place.Y), At(ShouldMoveZ, CurveMoveZ, from.Z, to.Z, place.Z)),
            Quaternion.Euler(At(ShouldRotateX, CurveRotateX, fromAngles.X, toAngles.X, angles.X), At(ShouldRotateY, CurveRotateY, fromAngles.Y, toAngles.Y, angles.Y),
                At(ShouldRotateZ, CurveRotateZ, fromAngles.Z, toAngles.Z, angles.Z)));

        // The curve gives the share of the way: from 350 to 10 at 0.5 is 350 - 340 * 0.5 = 180. A
        // number that is switched off keeps its present value, not the one from the start of the
        // clip.
        float At(bool moves, KeyframeCurve curve, float start, float end, float now) => moves ? start + (end - start) * curve.Evaluate(t) : now;
    }

    bool TakeTarget(Transform moved)
    {
        if (Mode == MoveToMode.Path && PathTarget.Resolve(director!) is { } path && path)
        {
            // The search goes out from where he is now, so with a dynamic target the goal can
            // slide along the path as he moves.
            var at = path.FindClosest(moved.Position, 0, -1, PathSteps);
            (to, toAngles) = (path.EvaluatePosition(at), path.EvaluateOrientation(at).EulerAngles);
            return hasTarget = true;
        }
        if (Mode != MoveToMode.Point || PointTarget.Resolve(director!) is not { } point || !point)
            return false;
        (to, toAngles) = (point.Position, point.Rotation.EulerAngles);
        return hasTarget = true;
    }

    static KeyframeCurve Line() => KeyframeCurve.Linear(0, 0, 1, 1);
}
