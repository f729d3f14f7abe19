namespace VeltEngine;

/// <summary>Where the hips, the looks and the limbs of a body should go in this frame, and the way there.</summary>
sealed class BodyGoals(Transform root, HumanBody body, PoseChanges changes)
{
    struct Goal
    {
        public Vector3 Position;
        public Quaternion Rotation;
        public float PositionWeight, RotationWeight;
    }

    /// <summary>Degrees that eyes turn at most.</summary>
    const float EyeAngle = 25;

    static readonly (HumanBone Upper, HumanBone Lower, HumanBone End)[] limbs =
    [
        (HumanBone.LeftUpperLeg, HumanBone.LeftLowerLeg, HumanBone.LeftFoot), (HumanBone.RightUpperLeg, HumanBone.RightLowerLeg, HumanBone.RightFoot),
        (HumanBone.LeftUpperArm, HumanBone.LeftLowerArm, HumanBone.LeftHand), (HumanBone.RightUpperArm, HumanBone.RightLowerArm, HumanBone.RightHand),
    ];

    readonly Goal[] goals = new Goal[limbs.Length];
    Vector3 lookAt;
    float lookWeight, bodyWeight, headWeight, eyesWeight, clampWeight;

    public Vector3 BodyPosition { get; set; }

    /// <summary>How large the body is drawn: places are told as if it had its natural size.</summary>
    float Scale => body[HumanBone.Hips]!.LossyScale.Y is var scale && scale > 0 ? scale : 1;

    public void Begin()
    {
        Array.Clear(goals);
        lookWeight = 0;
        BodyPosition = body[HumanBone.Hips]!.Position;
    }

    public Vector3 PositionOf(LimbGoal g) => body[limbs[(int)g].End] is { } end ? root.Position + (end.Position - root.Position) / Scale : root.Position;
    public Quaternion RotationOf(LimbGoal g) => body[limbs[(int)g].End]?.Rotation ?? Quaternion.Identity;
    public void SetPosition(LimbGoal g, Vector3 p) => goals[(int)g].Position = root.Position + (p - root.Position) * Scale;
    public void SetRotation(LimbGoal g, Quaternion q) => goals[(int)g].Rotation = q;
    public void SetPositionWeight(LimbGoal g, float w) => goals[(int)g].PositionWeight = Mathf.Clamp01(w);
    public void SetRotationWeight(LimbGoal g, float w) => goals[(int)g].RotationWeight = Mathf.Clamp01(w);
    public void SetLookAt(Vector3 p) => lookAt = p;

    /// <param name="clamp">0 lets it turn to all sides, 1 to none</param>
    public void SetLookWeights(float weight, float body, float head, float eyes, float clamp) =>
        (lookWeight, bodyWeight, headWeight, eyesWeight, clampWeight) = (Mathf.Clamp01(weight), Mathf.Clamp01(body), Mathf.Clamp01(head), Mathf.Clamp01(eyes), Mathf.Clamp01(clamp));

    /// <summary>The hips first, since they take all along; the limbs last, since they have to arrive.</summary>
    public void Reach()
    {
        var hips = body[HumanBone.Hips]!;
        if (BodyPosition != hips.Position)
        {
            changes.Keep(hips);
            hips.Position = BodyPosition;
        }
        if (lookWeight > 0 && body[HumanBone.Head] != null)
            Look();
        for (var i = 0; i < limbs.Length; i++)
            if (goals[i].PositionWeight > 0 || goals[i].RotationWeight > 0)
                Lead(limbs[i], goals[i]);
    }

    void Look()
    {
        Turn(HumanBone.Spine, bodyWeight * lookWeight, 180);
        // Neck and head share the way.
        var share = headWeight * lookWeight;
        if (body[HumanBone.Neck] != null)
        {
            Turn(HumanBone.Neck, share / 2, 180);
            share = share / 2 / (1 - share / 2);
        }
        Turn(HumanBone.Head, share, 180);
        Turn(HumanBone.LeftEye, eyesWeight * lookWeight, EyeAngle);
        Turn(HumanBone.RightEye, eyesWeight * lookWeight, EyeAngle);
    }

    /// <summary>Turns a bone by a part of what the head lacks, eyes by what they lack themselves.</summary>
    void Turn(HumanBone which, float weight, float most)
    {
        if (weight <= 0 || body[which] is not { } bone)
            return;
        var looking = which is HumanBone.LeftEye or HumanBone.RightEye ? which : HumanBone.Head;
        var wanted = (lookAt - body[looking]!.Position).Normalized;
        if (wanted.SquaredLength == 0)
            return;
        var ahead = root.Forward;
        var reach = 180 * (1 - clampWeight);
        if (Vector3.Angle(ahead, wanted) is var angle && angle > reach)
            wanted = Quaternion.AngleAxis(reach, angle < 179 ? Vector3.Cross(ahead, wanted) : root.Up) * ahead;
        var now = body.FacingOf(looking);
        // Both upright, so that the head does not tilt on its way.
        var turn = Quaternion.LookRotation(wanted, root.Up) * Quaternion.Inverse(Quaternion.LookRotation(now * Vector3.Forward, root.Up));
        changes.Keep(bone);
        bone.Rotation = Quaternion.RotateTowards(Quaternion.Identity, Quaternion.Slerp(Quaternion.Identity, turn, weight), most) * bone.Rotation;
    }

    void Lead((HumanBone Upper, HumanBone Lower, HumanBone End) limb, in Goal goal)
    {
        if (body[limb.Upper] is not { } upper || body[limb.Lower] is not { } lower || body[limb.End] is not { } end)
            return;
        changes.Keep(upper);
        changes.Keep(lower);
        changes.Keep(end);
        var rotation = end.Rotation;
        if (goal.PositionWeight > 0)
            TwoBones.Reach(upper, lower, end, Vector3.Lerp(end.Position, goal.Position, goal.PositionWeight), root.Forward * (limb.End is HumanBone.LeftFoot or HumanBone.RightFoot ? 1 : -1));
        end.Rotation = goal.RotationWeight > 0 ? Quaternion.Slerp(rotation, goal.Rotation, goal.RotationWeight) : rotation;
    }
}
