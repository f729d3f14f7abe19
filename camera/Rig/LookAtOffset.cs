using Orvex.Utility;
using VeltEngine;
using VeltEngine.Camrig;

namespace Orvex.ZGame;

/// <summary>Moves the camera and what it looks at, each as the camera sees right, up and ahead.</summary>
public sealed class LookAtOffset : CamrigExtension
{
    public Vector3 m_Offset, m_LookatOffset;
    public RigStage m_ApplyAfter = RigStage.Aim;

    /// <summary>What a skill adds to the latter.</summary>
    public Vector3 SkillLookAt { get; set; }

    protected override void PostPipelineStage(CamrigCameraBase cam, RigStage stage, ref CameraState state, float deltaTime)
    {
        if (stage != m_ApplyAfter)
            return;
        var lookAt = state.RawOrientation * (m_LookatOffset + SkillLookAt);
        state.PositionCorrection += state.RawOrientation * m_Offset;
        state.ReferenceLookAt += lookAt;
        if (lookAt != Vector3.Zero)
            state.RawOrientation = ZMathExtension.LookRotation(state.ReferenceLookAt - state.FinalPosition, state.ReferenceUp);
    }
}
