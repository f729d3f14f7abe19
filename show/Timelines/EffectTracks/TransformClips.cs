/*
 * Scales and turns the transform that a track is bound to, along curves over the clip's time. The
 * shared base finds the part, skips updates while it is hidden and does the arithmetic; the
 * behaviours hold the settings and choose what to apply. Scale is worked out anew each time from a
 * fixed size, but rotation is gathered in steps. The rotating kinds therefore keep the angles
 * applied so far in a field and clear it in OnRestart, which TrackedBehaviour calls ahead of
 * OnUpdate.
 */
using Orvex.Utility;
using VeltEngine;
using VeltEngine.Timeline;

namespace QJX.TimeLine;

// Clips that turn and scale parts of an effect.

public sealed class QJXEffect_Transform_Track : TrackAsset;

public abstract class QJXEffect_Transform_Asset<T> : QJXPlayableAsset<T> where T : QJXEffect_Transform_Behavor, new()
{
    public T transformAnimation = new();

    private protected override T Template => transformAnimation;
}

public sealed class QJXEffect_Transform_Scale_Asset : QJXEffect_Transform_Asset<QJXEffect_Transform_Scale_Behaviour>;

public sealed class QJXEffect_Transform_Rotation_Asset : QJXEffect_Transform_Asset<QJXEffect_Transform_Rotation_Behaviour>;

public sealed class QJXEffect_Transform_All_Asset : QJXEffect_Transform_Asset<QJXEffect_Transform_All_Behaviour>;

[Serializable]
public abstract class QJXEffect_Transform_Behavor : TrackedBehaviour
{
    private protected Transform? transform_;

    private protected static KeyframeCurve Straight => KeyframeCurve.Linear(0, 0, 1, 1);
    /// <summary>
    /// Zero from end to end, so a rotation curve that nobody has edited turns nothing, whereas
    /// Straight climbs to 1.
    /// </summary>
    private protected static KeyframeCurve Still => KeyframeCurve.Linear(0, 0, 1, 0);

    private protected sealed override void Init(object? playerData) => transform_ = Find<Transform>(playerData);

    /// <summary>
    /// OnRestart and OnUpdate run only after this succeeded, which is why they use transform_
    /// without a test of their own.
    /// </summary>
    private protected sealed override bool CanUpdate() => transform_ is { } part && part && part.Scenode.ActiveInHierarchy && part.Scenode.Layer != ZLayerUtils.LAYER_INVISIBLE;

    private protected sealed override void Clear() => transform_ = null;

    /// <summary>Curves add to the size that the part has.</summary>
    private protected static Vector3 ScaleTransform(KeyframeCurve? x, KeyframeCurve? y, KeyframeCurve? z, bool single, Vector3 originScale, float currentTime, float delayTime, float duration, bool isStretched)
    {
        // During the delay the curves are held at time 0, and the scale is still written.
        var passed = Math.Max(currentTime - delayTime, 0);
        var first = Read(x);
        // In single mode the first curve serves all axes. With origin (1, 1, 1) and curves at 0.5,
        // 0.2 and 0 the result is (1.5, 1.2, 1), or (1.5, 1.5, 1.5) in single mode.
        return originScale + (single ? Vector3.One * first : new(first, Read(y), Read(z)));

        // Only the stretched way takes the clip's duration and delay into account; the other reads
        // the curve by the passed time alone.
        float Read(KeyframeCurve? curve) => isStretched ? ClipCurves.CurveOperation01(passed, curve, duration, delayTime) : ClipCurves.CurveOperation(passed, curve);
    }

    /// <summary>
    /// Both angles are totals, and the part turns by their difference. From 30 to 45 the step is
    /// 15; as the new total is stored, the same angles again give no turn. RotationBehaviour uses
    /// this too, with a total of its own.
    /// </summary>
    internal static void Turn(Transform part, ref Vector3 before, Vector3 now, bool isLocal)
    {
        var step = Quaternion.Euler(now - before);
        before = now;
        if (isLocal)
            part.LocalRotation *= step;
        else
            part.Rotation *= step;
    }

    /// <summary>Turns by what the curves have gained since the last time, so that others can turn the part too.</summary>
    private protected void RotateTransform(ref Vector3 before, bool isLocal, bool[] enables, KeyframeCurve? x, KeyframeCurve? y, KeyframeCurve? z, float currentTime, float delayTime, float duration, bool isStretched)
    {
        var passed = currentTime - delayTime;
        // Unlike the scale, the rotation is not touched during the delay, and the stored angles
        // stay as they are.
        if (passed < 0)
            return;
        var now = new Vector3(Read(0, x, before.X), Read(1, y, before.Y), Read(2, z, before.Z));
        Turn(transform_!, ref before, now, isLocal);

        // An axis that is off, or has no flag, returns its last angle and so adds no turn.
        float Read(int axis, KeyframeCurve? curve, float last) => axis >= enables.Length || !enables[axis] ? last
            : isStretched ? ClipCurves.CurveOperation01(passed, curve, duration, delayTime) : ClipCurves.Read(curve, passed);
    }
}

[Serializable]
public sealed class QJXEffect_Transform_Scale_Behaviour : QJXEffect_Transform_Behavor
{
    public bool normalization;
    public float delayTime;
    /// <summary>
    /// The curves add to this setting, not to the scale that the transform had: a curve at 1 makes
    /// it 2.
    /// </summary>
    public Vector3 originScale = Vector3.One;
    public bool SingleMode;
    public KeyframeCurve ScaleCurve01 = Straight, ScaleCurve02 = Straight, ScaleCurve03 = Straight;

    private protected override void OnUpdate(float currentTime, float deltaTime, float duration) =>
        transform_!.LocalScale = ScaleTransform(ScaleCurve01, ScaleCurve02, ScaleCurve03, SingleMode, originScale, currentTime, delayTime, duration, normalization);
}

[Serializable]
public sealed class QJXEffect_Transform_Rotation_Behaviour : QJXEffect_Transform_Behavor
{
    public bool normalization, isLocal;
    public float delayTime;
    public Quaternion originRotarion = Quaternion.Identity;
    public bool[] angleEnables = new bool[3];
    public KeyframeCurve rotateCurve01 = Still, rotateCurve02 = Still, rotateCurve03 = Still;

    Vector3 before;

    protected override void OnRestart()
    {
        // Rotation and stored angles have to be reset together. If only the angles were cleared,
        // the curves would turn the part again on top of the turn it already has.
        transform_!.LocalRotation = originRotarion;
        before = default;
    }

    private protected override void OnUpdate(float currentTime, float deltaTime, float duration) =>
        RotateTransform(ref before, isLocal, angleEnables, rotateCurve01, rotateCurve02, rotateCurve03, currentTime, delayTime, duration, normalization);
}

/// <summary>Both. After its time went back it turns on from where it is.</summary>
[Serializable]
public sealed class QJXEffect_Transform_All_Behaviour : QJXEffect_Transform_Behavor
{
    public bool UseScale, normalization_s;
    public float sdelayTime;
    public Vector3 originScale = Vector3.One;
    public bool SingleMode;
    public KeyframeCurve ScaleCurve01 = Straight, ScaleCurve02 = Straight, ScaleCurve03 = Straight;

    public bool UseRotation, normalization_r, isLocal;
    public float delayTime;
    public bool[] angleEnables = new bool[3];
    public KeyframeCurve rotateCurve01 = Still, rotateCurve02 = Still, rotateCurve03 = Still;

    Vector3 before;

    /// <summary>
    /// Only the stored angles are cleared: a part that was turned by 90 degrees keeps them, and the
    /// next round adds to them.
    /// </summary>
    protected override void OnRestart() => before = default;

    private protected override void OnUpdate(float currentTime, float deltaTime, float duration)
    {
        // Scale and rotation run independently, each with its own switch, delay and stretching:
        // sdelayTime and normalization_s belong to the scale, delayTime and normalization_r to the
        // rotation.
        if (UseScale)
            transform_!.LocalScale = ScaleTransform(ScaleCurve01, ScaleCurve02, ScaleCurve03, SingleMode, originScale, currentTime, sdelayTime, duration, normalization_s);
        if (UseRotation)
            RotateTransform(ref before, isLocal, angleEnables, rotateCurve01, rotateCurve02, rotateCurve03, currentTime, delayTime, duration, normalization_r);
    }
}
