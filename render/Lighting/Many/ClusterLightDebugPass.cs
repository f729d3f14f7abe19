/*
 * Lays a full-screen debug picture over the camera's colour, using a palette indexed by lamp
 * count. OnInitialize checks the material, OnConfigure lets the pass run only while MultiLightPass
 * does and there are colours, and Draw uploads palette, matrix and depth before it covers the
 * screen.
 */
namespace Halvor.Rendering;

/// <summary>Colours the picture by how many lamps are listed for each place. For developers.</summary>
public sealed class ClusterLightDebugPass : ZScriptableRendererPassSingleton<ClusterLightDebugPass>
{
    const int DebugShaderColorArrayMaxSize = 16;

    static readonly int colors = Shader.PropertyId("_DebugShaderColorArray"), count = Shader.PropertyId("_DebugShaderColorArraySize"), fromView = Shader.PropertyId("_CameraVpInv"),
        alpha = Shader.PropertyId("_ClusterLightDebugColorAlpha"), byFours = Shader.PropertyId("_ClusterLightDebugMode4PlusOne");

    /// <summary>For no lamp, for one, and so on.</summary>
    [SerializeField] Color[] clusterLightDebugEveryLight_ = [];
    [SerializeField] float clusterLightDebugColorAlpha_ = 0.2f;
    /// <summary>Four lamps more are one colour more, since shaders read four at once.</summary>
    [SerializeField] bool clusterLightDebugMode4PlusOne_ = true;
    /// <summary>
    /// Sent whole each time, so the array keeps one size for the shader; the count sent beside it
    /// says how many entries are meant.
    /// </summary>
    readonly Vector4[] cache = new Vector4[DebugShaderColorArrayMaxSize];

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/ClusterLightDebug");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => MultiLightPass.Runs && clusterLightDebugEveryLight_.Length > 0;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Colours past the sixteenth are left out. With 20 set, 16 are copied and the count is 16.
        var known = Math.Min(clusterLightDebugEveryLight_.Length, cache.Length);
        for (var i = 0; i < known; i++)
            cache[i] = clusterLightDebugEveryLight_[i];
        cmd.SetGlobalVectors(colors, cache);
        cmd.SetGlobalInt(count, known);
        // Projection times view leads from the world to clip space, so the inverse leads from a
        // pixel and its depth back to a place in the world. The order of the factors matters.
        cmd.SetGlobalMatrix(fromView, (renderingData.cameraData.GetGPUProjectionMatrix() * renderingData.cameraData.GetViewMatrix()).Inverse);
        cmd.SetGlobalFloat(alpha, clusterLightDebugColorAlpha_);
        cmd.SetGlobalFloat(byFours, clusterLightDebugMode4PlusOne_ ? 1 : 0);
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        // Bound without depth, because the shader is given the depth target as a texture in the
        // same draw.
        cmd.SetRenderTarget(renderer.cameraColorTarget, RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material!, 0);
        // The target was changed above, so the camera's own is bound again for what draws next.
        renderer.BindCamera(cmd);
    }
}
