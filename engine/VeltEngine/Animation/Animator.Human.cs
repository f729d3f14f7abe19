namespace VeltEngine;

// Human bodies: named bones, and limbs and looks that go where the components beside the animator want them.
public sealed partial class Animator
{
    [SerializeField] HumanMap? human_;
    readonly PoseChanges changes = new();
    HumanBody? body;
    BodyGoals? goals;

    public HumanMap? Human
    {
        get => human_;
        set
        {
            human_ = value;
            (body, goals) = (null, null);
        }
    }

    public bool IsHuman => GetBone(HumanBone.Hips) != null;

    /// <summary>How high the ankles are above the soles, without the body's scale.</summary>
    public float LeftFeetBottomHeight => Body?.LeftFootHeight ?? 0;
    /// <inheritdoc cref="LeftFeetBottomHeight"/>
    public float RightFeetBottomHeight => Body?.RightFootHeight ?? 0;

    public Transform? GetBone(HumanBone bone) => Body?[bone];

    // All below is for IAnimatorIK, while it is called.

    /// <summary>Of the hips, in the world.</summary>
    public Vector3 BodyPosition { get => goals?.BodyPosition ?? default; set => Goals.BodyPosition = value; }

    /// <summary>Places of limbs are told as if the body had its natural size: root + (world - root) / scale.</summary>
    public Vector3 GetIKPosition(LimbGoal g) => Goals.PositionOf(g);
    public Quaternion GetIKRotation(LimbGoal g) => Goals.RotationOf(g);
    /// <inheritdoc cref="GetIKPosition"/>
    public void SetIKPosition(LimbGoal g, Vector3 p) => Goals.SetPosition(g, p);
    public void SetIKRotation(LimbGoal g, Quaternion q) => Goals.SetRotation(g, q);
    public void SetIKPositionWeight(LimbGoal g, float w) => Goals.SetPositionWeight(g, w);
    public void SetIKRotationWeight(LimbGoal g, float w) => Goals.SetRotationWeight(g, w);
    public void SetLookAtPosition(Vector3 p) => Goals.SetLookAt(p);

    /// <param name="clamp">0 lets it turn to all sides, 1 to none</param>
    public void SetLookAtWeight(float weight, float body, float head, float eyes, float clamp) => Goals.SetLookWeights(weight, body, head, eyes, clamp);

    HumanBody? Body => body ??= human_ && Skeleton is { } skeleton ? new(human_!, skeleton) : null;
    BodyGoals Goals => goals ??= new(Transform, Body ?? throw new InvalidOperationException($"{Name} has no human body."), changes);

    void ReachGoals(Playback.PlayGraph graph)
    {
        var hasBegun = false;
        for (var i = 0; i < graph.LayerCount; i++)
        {
            if (!graph.LayerAt(i).ApplyIK || !hasBegun && !IsHuman)
                continue;
            if (!hasBegun)
                Goals.Begin();
            hasBegun = true;
            foreach (var component in Scenode.Components)
                if (component is IAnimatorIK and Behaviour { IsActiveAndEnabled: true })
                    ((IAnimatorIK)component).OnAnimatorIK(i);
        }
        if (hasBegun)
            goals!.Reach();
    }
}
