namespace VeltEngine.Camrig;

/// <summary>Changes what the camera on the same object computed, after each of its stages.</summary>
public abstract class CamrigExtension : VeltBehaviour
{
    internal void Run(CamrigCameraBase cam, RigStage stage, ref CameraState state, float deltaTime) => PostPipelineStage(cam, stage, ref state, deltaTime);

    /// <param name="deltaTime">Negative for a camera that starts where it belongs.</param>
    protected abstract void PostPipelineStage(CamrigCameraBase cam, RigStage stage, ref CameraState state, float deltaTime);
}
