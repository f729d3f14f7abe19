/*
 * Turns a transform by one angle curve for each axis, read at the time since the delay. OnEnable
 * sets the origin rotation and forgets the angles applied so far; each update then turns the part
 * only by what the curves have gained since the last one. Both resets belong together, since the
 * steps are relative.
 */
using Orvex.ZGame;
using QJX.TimeLine;
using VeltEngine;
using VeltEngine.Timeline;

namespace TimelineExtend;

/// <summary>Turns a part as curves say, again and again if it is to.</summary>
public sealed class RotationAsset : PlayableAsset
{
    public bool isLocal, isLoop;
    public float delayTime, durationTime;
    public Quaternion originRotation = Quaternion.Identity;
    public KeyframeCurve? angleCurveX, angleCurveY, angleCurveZ;
    public bool[] angleCurveEnables = new bool[3];
    public ExposedReference<Transform> transformDataBind;

    public override Playable CreatePlayable(PlayableGraph g, Scenode owner) =>
        ScriptPlayable.Create(g, new RotationBehaviour { asset = this, transform = transformDataBind.Resolve(g.Resolver) });
}

public sealed class RotationBehaviour : BasePlayableBehaviour
{
    public RotationAsset? asset;
    public Transform? transform;
    Vector3 before;
    float loopOnce;

    protected override void OnEnable()
    {
        if (asset is not { } settings || !transform)
            return;
        transform!.LocalRotation = settings.originRotation;
        (before, loopOnce) = (default, settings.delayTime + settings.durationTime);
    }

    protected override void OnUpdate(float currentTime, float deltaTime, Playable p, FrameInfo f)
    {
        if (asset is not { } settings || !transform)
            return;
        // A round lasts delay plus duration, so the delay comes back in each. With delay 1 and
        // duration 2, time 4.5 gives 4.5 % 3 - 1 = 0.5, while 3.5 gives -0.5 and the part waits.
        var passed = (settings.isLoop && loopOnce > 0 ? currentTime % loopOnce : currentTime) - settings.delayTime;
        if (passed < 0)
            return;
        var now = new Vector3(Read(0, settings.angleCurveX, before.X), Read(1, settings.angleCurveY, before.Y), Read(2, settings.angleCurveZ, before.Z));
        QJXEffect_Transform_Behavor.Turn(transform!, ref before, now, settings.isLocal);

        // An axis that is off returns its last angle, which makes its step zero.
        float Read(int axis, KeyframeCurve? curve, float last) => axis < settings.angleCurveEnables.Length && settings.angleCurveEnables[axis] ? ClipCurves.Read(curve, passed) : last;
    }
}
