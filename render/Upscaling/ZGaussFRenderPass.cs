/*
 * Stretches the camera's picture to the viewport's pixel size with a shader, and can sharpen it in
 * the same draw or in a second one. OnConfigure lets only scaled pictures through, OnSetup keeps a
 * target gfColor_ of the full size, and Draw fills it. Draw hands the shader four vectors from
 * gaussFEasuCon and then rewrites the camera's descriptor to the large size, so the small size
 * must be read before that. OnDispose gives the target back, also when OnSetup needs another size.
 */
namespace Halvor.Rendering;

/// <summary>Makes a small picture as large as the screen: along edges it takes more from the neighbours than across them.</summary>
public sealed class ZGaussFRenderPass : ZScriptableRendererPassSingleton<ZGaussFRenderPass>
{
    const int Enlarge = 0, Sharpen = 1, TallEnough = 1080;

    static readonly int[] con = [Shader.PropertyId("_con0"), Shader.PropertyId("_con1"), Shader.PropertyId("_con2"), Shader.PropertyId("_con3")];
    static readonly int easuRTHandle_ = Shader.PropertyId("_GFTexture"), sharpening = Shader.PropertyId("_Sharpening"), edgeSensitivity = Shader.PropertyId("_EdgeSensitivity");

    [SerializeField] ZGaussFData? gfData_;
    RenderTexture? gfColor_;

    internal override bool RedrawsFinished => true;

    public override bool OnInitialize()
    {
        // Draw uses gfData_ without testing it, so a missing asset has to be answered with false
        // here.
        if (gfData_ is not null)
            return CheckMaterial("Farshore/PPS/GAUSS_F");
        ZDebug.LogError("GAUSS-F Data has not been correctly initialized...");
        return false;
    }

    /// <summary>
    /// The scale test is approximate because a float may miss 1 by a rounding error, and at 1 there
    /// is nothing to enlarge. The height is that of the small picture: 720 rows pass, 1080 rows do
    /// not.
    /// </summary>
    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && !cameraData.isSuperSample && cameraData.isDefaultViewport && !Mathf.Approximately(cameraData.renderScale, 1) && cameraData.cameraTargetDescriptor.Height < TallEnough;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref readonly var camera = ref renderingData.cameraData;
        // The target outlives the frame and is replaced only when the viewport's pixel size
        // changes.
        if (gfColor_ is { } kept && kept.Width == camera.pixelWidth && kept.Height == camera.pixelHeight)
            return;
        OnDispose();
        gfColor_ = RenderTexture.GetTemporary(camera.cameraTargetDescriptor with { Width = camera.pixelWidth, Height = camera.pixelHeight, DepthBits = 0 });
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ref var camera = ref renderingData.cameraData;
        var (m, data) = (material!, gfData_!);
        Vector2 inner = new(camera.cameraTargetDescriptor.Width, camera.cameraTargetDescriptor.Height), outer = new(camera.pixelWidth, camera.pixelHeight);
        // The whole small picture is in use, so viewport and texture size are the same.
        gaussFEasuCon(out var con0, out var con1, out var con2, out var con3, inner, inner, outer);
        ReadOnlySpan<Vector4> values = [con0, con1, con2, con3];
        for (var i = 0; i < con.Length; i++)
            m.SetVector(con[i], values[i]);
        m.SetFloat(sharpening, data.Sharpness);
        m.SetFloat(edgeSensitivity, data.EdgeSensitivity);
        cmd.SetKeyword("_GAUSSF_Float", data.AMDMode);
        cmd.SetKeyword("_GAUSSF_Mask", data.MaskMode);
        cmd.SetKeyword("_GAUSSF_Merge_Sharpening", data.MergeSharpen);
        // What follows works on the large picture.
        camera.cameraTargetDescriptor = camera.cameraTargetDescriptor with { Width = camera.pixelWidth, Height = camera.pixelHeight };
        var source = ZScriptableRenderer.currentColorAttachment;
        // Sharpening by itself needs the enlarged picture as input, so that goes into a temporary
        // texture first. When it is merged or switched off, one draw straight into gfColor_ is
        // enough.
        if (data is { EnableSharpen: true, MergeSharpen: false })
        {
            Take(cmd, easuRTHandle_, camera.cameraTargetDescriptor with { DepthBits = 0 });
            Step(new RenderTargetId(easuRTHandle_), Enlarge);
            // Step reads this captured variable when it is called, so the change makes the second
            // draw read the result of the first.
            source = new RenderTargetId(easuRTHandle_);
            Step(gfColor_, Sharpen);
        }
        else
            Step(gfColor_, Enlarge);

        void Step(RenderTargetId target, int pass)
        {
            cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, source);
            ZScriptableRenderer.SetActiveRenderTarget(cmd, target, ClearFlag.All, ClearFlag.Depth);
            ZRenderingUtils.Cover(cmd, m, pass);
        }
    }

    public override void OnDispose()
    {
        if (gfColor_ is not null)
            RenderTexture.ReleaseTemporary(gfColor_);
        gfColor_ = null;
    }

    /// <summary>Numbers by which a shader finds the twelve pixels round a place of the large picture.</summary>
    internal static void gaussFEasuCon(out Vector4 con0, out Vector4 con1, out Vector4 con2, out Vector4 con3, Vector2 inputViewportInPixels, Vector2 inputSizeInPixels, Vector2 outputSizeInPixels)
    {
        Vector2 scale = new(inputViewportInPixels.X / outputSizeInPixels.X, inputViewportInPixels.Y / outputSizeInPixels.Y), texel = new(1 / inputSizeInPixels.X, 1 / inputSizeInPixels.Y);
        // A large pixel times the scale plus the offset gives its place in the small picture,
        // counted from pixel centre to pixel centre. From 1280 to 1920 wide the scale is 0.667 and
        // the offset 0.5 * 0.667 - 0.5 = -0.167, so pixel 3 falls on 1.83.
        con0 = new(scale.X, scale.Y, 0.5f * scale.X - 0.5f, 0.5f * scale.Y - 0.5f);
        con1 = new(texel.X, texel.Y, texel.X, -texel.Y);
        con2 = new(-texel.X, 2 * texel.Y, texel.X, 2 * texel.Y);
        con3 = new(0, 4 * texel.Y, 0, 0);
    }
}
