/*
 * Shifts the camera along its own axes by adding to PositionCorrection after the chosen stage, and
 * can turn it to make up for the shift.
 */
namespace VeltEngine.Camrig;

/// <summary>Moves the finished picture sideways, up or on.</summary>
public sealed class CamrigCameraOffset : CamrigExtension
{
    public Vector3 m_Offset;
    public RigStage m_ApplyAfter = RigStage.Aim;
    /// <summary>Goes on looking at the same thing.</summary>
    public bool m_PreserveComposition;

    protected override void PostPipelineStage(CamrigCameraBase cam, RigStage stage, ref CameraState state, float deltaTime)
    {
        if (stage != m_ApplyAfter || m_Offset == Vector3.Zero)
            return;
        // Read before the correction changes, since FinalPosition includes it; the turn below
        // needs the directions from both places.
        var before = state.FinalPosition;
        state.PositionCorrection += state.FinalOrientation * m_Offset;
        if (m_PreserveComposition && state.HasLookAt)
            state.RawOrientation = Quaternion.FromToRotation(state.ReferenceLookAt - before, state.ReferenceLookAt - state.FinalPosition) * state.RawOrientation;
    }
}
