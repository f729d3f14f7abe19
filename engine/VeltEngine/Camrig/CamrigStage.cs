namespace VeltEngine.Camrig;

/// <summary>Settings of one step of a camera's work.</summary>
public abstract class CamrigStage : VeltBehaviour
{
    public abstract RigStage Stage { get; }

    /// <param name="deltaTime">Negative for a camera that starts where it belongs.</param>
    internal virtual void Apply(CamrigCameraBase cam, ref CameraState state, float deltaTime) { }
}
