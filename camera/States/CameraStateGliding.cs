/*
 * Takes the vertical delay from the middle orbit on entry and gives it back on exit, while the
 * base class brings the view point home.
 */
using VeltEngine.Camrig;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>The middle orbit follows without delay as long as the player is in the air.</summary>
public abstract class CameraStateGliding(ECameraState state) : CameraStateReturning(state)
{
    /// <summary>
    /// Looked up at each use, and null for a camera that is not a free-look rig; the damping is
    /// then left alone.
    /// </summary>
    protected CamrigRig? MiddleRig => (VirtualCamera as CamrigFreeLook)?.GetRig(1);

    protected override void OnEnter(ECameraState lastState)
    {
        base.OnEnter(lastState);
        SetUpwardDamping(0, 0);
    }

    /// <summary>
    /// The manager's defaults are written, not the values found on entry.
    /// </summary>
    protected override void OnExit(ECameraState toState) => SetUpwardDamping(CameraManager.DefaultVerticalDamping, CameraManager.DefaultYDamping);

    void SetUpwardDamping(float aim, float body)
    {
        if (MiddleRig?.GetStage<CamrigComposer>() is { } composer)
            composer.m_VerticalDamping = aim;
        if (MiddleRig?.GetStage<CamrigOrbitalTransposer>() is { } transposer)
            transposer.m_YDamping = body;
    }
}
