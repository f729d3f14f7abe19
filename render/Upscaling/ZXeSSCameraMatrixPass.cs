/*
 * Moves the projection by at most half a pixel along each axis, taking the next place of a
 * repeating row on each call, while ZXeSSRenderPass is active.
 */
namespace Halvor.Rendering;

public sealed class ZXeSSCameraMatrixPass : JitterPass<ZXeSSCameraMatrixPass>
{
    [SerializeField] float _antiGhosting = 0.1f;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => !renderer.IsFullScreenUI && ZXeSSRenderPass.IsRuntimeActive;

    protected override Matrix4x4 GetJitteredProjectionMatrix(Matrix4x4 projection, int width, int height)
    {
        var jitter = PlaceOf(frameIndex_, _antiGhosting);
        Jitter = new(Math.Clamp(jitter.X, -0.5f, 0.5f), Math.Clamp(jitter.Y, -0.5f, 0.5f));
        // With a ScaleFactor of 0.75 the scale is 1.333 and 8 * 1.333 * 1.333 = 14.2, so the index
        // runs from 0 to 14.
        frameIndex_ = Next(frameIndex_, 1 / ZXeSSRenderPass.Instance!.ScaleFactor);
        // Clip space is 2 wide, so one pixel is 2 / width. Y is subtracted, and OffsetOf turns its
        // sign as well.
        projection.M02 += 2 * Jitter.X / width;
        projection.M12 -= 2 * Jitter.Y / height;
        return projection;
    }

    /// <summary>The smaller the picture, the more places are tried before the first comes again.</summary>
    internal static int Next(int frame, float scale) => 8 * scale * scale <= frame + 1 ? 0 : frame + 1;

    protected override Vector4 OffsetOf(Vector2 change) => new(change.X, -change.Y, 0.5f, 0.5f);
}
