/*
 * Bends the neck by turning one joint at a time, over and over, until the head is near its goal,
 * then turns the head itself. Setup binds the joints from the head upwards through its parents,
 * and ProcessAnimation works on them in each pose. A weight of almost zero, or no joints after
 * Dispose, leaves the pose untouched.
 */
using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

/// <summary>Bends a neck so that its head comes to a place, then turns the head to what it looks at.</summary>
public struct HeadIKJob : IPoseJob
{
    const float EPSILON = 1e-5f;

    /// <summary>Where the head goes.</summary>
    public SceneTransform HeadHandle;

    /// <summary>The head first, then the necks below it.</summary>
    public StreamTransform[]? Joints;
    public SceneTransform LookAtHandle;

    /// <summary>Where the face is, as the head has it.</summary>
    public Vector3 AimAxis;

    /// <summary>Degrees of each single turn.</summary>
    public float MinAngle, MaxAngle;
    public float Weight, sqrDistError, maxIterationCount;

    public void Setup(Animator animator, int neckCount, Transform head, Transform headHandel, Transform lookAtHandle, Vector3 aimAxis, float minAngle, float maxAngle, float weight, float sqrDistError, float maxIterationCount)
    {
        // One more than the necks, as the head takes index 0.
        if (Joints?.Length != neckCount + 1)
            Joints = new StreamTransform[neckCount + 1];
        var at = head;
        for (var i = 0; i < Joints.Length && at is not null; i++, at = at.Parent)
            Joints[i] = animator.BindStream(at);
        (HeadHandle, LookAtHandle, AimAxis) = (animator.BindScene(headHandel), animator.BindScene(lookAtHandle), aimAxis);
        (MinAngle, MaxAngle, Weight, this.sqrDistError, this.maxIterationCount) = (minAngle, maxAngle, weight, sqrDistError, maxIterationCount);
    }

    public void Dispose() => Joints = null;

    public readonly void ProcessRootMotion(PoseStream s) { }

    public readonly void ProcessAnimation(PoseStream s)
    {
        if (Weight <= EPSILON || Joints is not { Length: > 0 } joints)
            return;
        var weight = Mathf.Clamp01(Weight);
        // The weight shortens the way to the goal, so at 0.5 the necks only bring the head
        // halfway.
        var goal = Vector3.Lerp(joints[0].GetPosition(s), HeadHandle.GetPosition(s), weight);
        if (joints.Length == 2)
            Rotate(s, joints[1], goal);
        // The bound is inclusive: a count of 5 allows six passes, and 0 still allows one.
        for (var pass = 0; joints.Length > 2 && pass <= maxIterationCount; pass++)
        {
            // Each round reaches one joint further down. With a head and three necks, the first
            // round turns joints 1 and 2, the second 1, 2 and 3; the distance is checked before
            // each turn.
            for (var j = 0; j < joints.Length - 2; j++)
                for (var k = 1; k < Math.Min(j + 3, joints.Length) && (joints[0].GetPosition(s) - goal).SquaredLength >= sqrDistError; k++)
                    Rotate(s, joints[k], goal);
            if ((joints[0].GetPosition(s) - goal).SquaredLength <= sqrDistError)
                break;
        }
        // Read after the necks have turned, because they carry the head along.
        var rotation = joints[0].GetRotation(s);
        var turn = Between(rotation * AimAxis, LookAtHandle.GetPosition(s) - joints[0].GetPosition(s));
        joints[0].SetRotation(s, Quaternion.Lerp(Quaternion.Identity, turn, weight) * rotation);
    }

    readonly void Rotate(PoseStream s, StreamTransform joint, Vector3 goal)
    {
        // Turns the line from this joint to the head onto the line from this joint to the goal.
        var from = joint.GetPosition(s);
        joint.SetRotation(s, Between(Joints![0].GetPosition(s) - from, goal - from) * joint.GetRotation(s));
    }

    /// <summary>
    /// Parallel or opposite directions give no usable axis and so no turn. With a MaxAngle of 80, a
    /// turn of 100 degrees becomes 80.
    /// </summary>
    readonly Quaternion Between(Vector3 from, Vector3 to) =>
        Vector3.Cross(from, to) is var axis && axis.Length > EPSILON ? Quaternion.AngleAxis(Math.Clamp(Vector3.Angle(from, to), MinAngle, MaxAngle), axis) : Quaternion.Identity;
}
