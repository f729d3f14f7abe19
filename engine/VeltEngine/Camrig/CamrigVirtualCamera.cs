/*
 * Works out the camera's state and moves its object to match. OnEnable gathers the stage
 * components; Compute starts from the lens and the transform, hands one state by reference through
 * the stages, then stores it and writes it back to the transform. As the next pass starts from
 * that transform, stages see where the last pass left the camera.
 */
namespace VeltEngine.Camrig;

/// <summary>A camera with the stages that lie on its object; without them it stands where the object does.</summary>
public sealed class CamrigVirtualCamera : CamrigCameraBase
{
    public LensSettings m_Lens = LensSettings.Default;
    public TransitionParams m_Transitions;

    readonly List<CamrigStage> stages = [];
    CameraState state = CameraState.Default;

    public override CameraState State => state;

    internal override RigBlendHint BlendHint => m_Transitions.m_BlendHint;

    public T? GetStage<T>() where T : Component => GetComponent<T>();

    protected override void OnEnable()
    {
        base.OnEnable();
        stages.Clear();
        // The list is filled only here, so a stage added later takes no part until the camera is
        // enabled again.
        GetComponents(stages);
    }

    private protected override void Compute(float deltaTime)
    {
        var next = CameraState.Default;
        (next.Lens, next.RawPosition, next.RawOrientation) = (m_Lens, Transform.Position, Transform.Rotation);
        if (LookAt is { } target && target)
            (next.HasLookAt, next.ReferenceLookAt) = (true, target.Position);
        // The order comes from the values of RigStage and not from the order of the components;
        // Extend follows each stage even when no part belongs to it.
        for (var stage = RigStage.Body; stage <= RigStage.Finalize; stage++)
        {
            foreach (var part in stages)
                if (part.Stage == stage && part.IsActiveAndEnabled)
                    part.Apply(this, ref next, deltaTime);
            Extend(stage, ref next, deltaTime);
        }
        state = next;
        Transform.SetPositionAndRotation(next.RawPosition, next.RawOrientation);
    }
}
