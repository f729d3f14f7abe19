/*
 * Blurs the picture by the camera's own movement. OnSetup remembers each camera's view and
 * projection with the frame number, and gives the material a matrix from this frame back to the
 * last. Draw binds the depth, from which places can be found again, and redraws the scene through
 * the target.
 */
namespace Halvor.Rendering;

/// <summary>Draws the picture out along the way that each place has taken since the last frame.</summary>
public sealed class ZMotionBlurRenderPass : ZScriptableRendererPassSingleton<ZMotionBlurRenderPass>
{
    static readonly int target = Shader.PropertyId("_PostProcessMotionBlurTex"), strength = Shader.PropertyId("_Intensity"), most = Shader.PropertyId("_Clamp"),
        toPrevious = Shader.PropertyId("_ToPrevious");

    // Each camera has moved its own way.
    readonly Dictionary<Camera, (Matrix4x4 ViewProjection, int Frame)> previous = [];

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/MotionBlur");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && !renderer.IsExtendRenderScale && !ZDofRenderPass.Runs && !ZVeltDepthOfFieldPass.Runs && FetchVolume<ZMotionBlurVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref var data = ref renderingData.cameraData;
        var volume = FetchVolume<ZMotionBlurVolume>();
        Take(cmd, target, data.cameraTargetDescriptor with { DepthBits = 0 });
        var now = data.GetProjectionMatrix() * data.GetViewMatrix();
        // After a pause nothing has moved.
        var then = previous.TryGetValue(data.camera, out var known) && known.Frame == Time.FrameCount - 1 ? known.ViewProjection : now;
        // Must follow the lookup above, or the camera would be compared with itself and nothing
        // would blur.
        previous[data.camera] = (now, Time.FrameCount);
        // Read from right to left: the inverse leads from the screen to the world, then the old
        // matrix leads to last frame's screen. Without a known last frame this is the identity.
        material!.SetMatrix(toPrevious, then * now.Inverse);
        material!.SetFloat(strength, volume.intensity.Value);
        material!.SetFloat(most, volume.clamp.Value);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        // The number of the quality setting is used as the pass index.
        ZScriptableRenderer.Redraw(cmd, target, material!, (int)FetchVolume<ZMotionBlurVolume>().quality.Value);
    }

    public override void OnDispose() => previous.Clear();
}
