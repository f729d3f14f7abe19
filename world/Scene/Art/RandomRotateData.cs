/*
 * Turns one thing in the steps that RandomData.Apply times. InitData stores its right axis, Choose
 * and ChooseEnd derive an axis and an angle from the last direction and a target, Step goes a
 * share of that angle, and Anchor reads the direction reached.
 */
using DAraz.Pool;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Turns about the way that the thing looks at first.</summary>
[Serializable]
public sealed class RandomRotateData : RandomData
{
    /// <summary>Else the thing turns on the spot.</summary>
    public bool specifyPivot;
    public Vector3 rotatePivot;
    public Vector3 angleMax = Vector3.One * 45, angleMin = Vector3.One * -45;
    public bool specifyEndAxis;
    public Vector3 endAxis;

    Vector3 first, last, axis;
    float angle;

    public RandomRotateData Copy()
    {
        var copy = CopyTo(ZObjectPool<RandomRotateData>.Shared.Rent());
        (copy.specifyPivot, copy.rotatePivot, copy.angleMin, copy.angleMax, copy.specifyEndAxis, copy.endAxis) = (specifyPivot, rotatePivot, angleMin, angleMax, specifyEndAxis, endAxis);
        return copy;
    }

    public override void Recycle() => ZObjectPool<RandomRotateData>.Shared.Recycle(this);

    protected override void InitData(Transform thing)
    {
        // Targets are chosen around first, not last, so the thing does not wander off over many
        // steps. Without an end of its own it ends at this direction.
        first = last = thing.Right;
        if (!specifyEndAxis)
            endAxis = last;
    }

    protected override void Choose() => TurnTo(RandomTransforms.GetRandomDir(angleMin, angleMax, first));
    protected override void ChooseEnd() => TurnTo(endAxis);
    protected override void Step(Transform thing, float share)
    {
        // At 30 degrees and a totalTime of 0.05, a frame of 0.01 seconds has a share of 0.2 and
        // turns by 6 degrees.
        var turn = Quaternion.AngleAxis(angle * share, axis);
        if (specifyPivot)
            thing.Position = rotatePivot + turn * (thing.Position - rotatePivot);
        thing.Rotation = turn * thing.Rotation;
    }

    /// <summary>
    /// Read from the thing, since shares may exceed one step: three frames of 0.02 seconds in a
    /// totalTime of 0.05 make 1.2 of the angle.
    /// </summary>
    protected override void Anchor(Transform thing) => last = thing.Right;

    /// <summary>
    /// The cross product stands upright on both directions: from (1, 0, 0) to (0, 1, 0) it gives
    /// the axis (0, 0, 1).
    /// </summary>
    void TurnTo(Vector3 target) => (axis, angle) = (RandomTransforms.Direction(Vector3.Cross(last, target)), Vector3.Angle(last, target));
}
