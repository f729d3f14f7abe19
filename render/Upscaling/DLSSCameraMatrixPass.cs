/*
 * Moves the projection by the offset that PlaceOf gives for one of eight turns, stepping on at
 * each call, while DLSSRenderPass is active, no full-screen UI shows and no scene mask is
 * captured.
 */
namespace Halvor.Rendering;

public sealed class DLSSCameraMatrixPass : JitterPass<DLSSCameraMatrixPass>
{
    const int kMaxSampleCount = 8;

    [SerializeField] float antiGhosting_;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && DLSSRenderPass.IsRuntimeActive && !ZUberRenderPass.CaptureSceneMask;

    protected override Matrix4x4 GetJitteredProjectionMatrix(Matrix4x4 projection, int width, int height)
    {
        Jitter = PlaceOf(frameIndex_, antiGhosting_);
        frameIndex_ = (frameIndex_ + 1) % kMaxSampleCount;
        // As if the edges of what is seen moved.
        projection.M02 += 2 * Jitter.X / width;
        // The view is 2 high in clip space, so half a pixel of 1000 becomes 0.001.
        projection.M12 += 2 * Jitter.Y / height;
        return projection;
    }

    protected override Vector4 OffsetOf(Vector2 change) => new(change.X, change.Y, 1, 1);
}
