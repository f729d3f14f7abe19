/*
 * Adds the shake felt at the camera's position to its corrections after the chosen stage, and
 * leaves the raw pose untouched.
 */
namespace VeltEngine.Camrig;

/// <summary>Lets a camera feel shakes near it.</summary>
public sealed class CamrigImpulseListener : CamrigExtension
{
    public RigStage m_ApplyAfter = RigStage.Noise;
    public int m_ChannelMask = 1;
    public float m_Gain = 1;
    public bool m_Use2DDistance, m_UseCameraSpace = true;
    public ImpulseReaction m_ReactionSettings;

    protected override void PostPipelineStage(CamrigCameraBase cam, RigStage stage, ref CameraState state, float deltaTime)
    {
        // The stage is compared first, so the manager is not asked at the other stages.
        if (stage != m_ApplyAfter || !ImpulseManager.Instance.TryFeel(state.FinalPosition, m_Use2DDistance, m_ChannelMask, out var pos, out var rot))
            return;
        state.PositionCorrection += (m_UseCameraSpace ? state.RawOrientation * pos : pos) * m_Gain;
        // The gain scales the turn from none: 0 leaves it out, 0.5 takes half the angle.
        state.OrientationCorrection *= Quaternion.Slerp(Quaternion.Identity, rot, m_Gain);
    }
}
