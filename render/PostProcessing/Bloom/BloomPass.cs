/*
 * Holds what the bloom passes share: when they may run, the keyword and the result id by which
 * their glow is handed on, and the drawing of one step. A derived pass narrows OnConfigure; its
 * Draw sets the values, calls SetArea, chains calls of Step and binds its last picture to result.
 * The keywords and vectors are global, so they last until they are set again.
 */
namespace Halvor.Rendering;

/// <summary>A way to let bright things glow. The final pass adds what it leaves; of those that could run, the first in the list does.</summary>
public abstract class BloomPass<T> : ZScriptableRendererPassSingleton<T> where T : BloomPass<T>
{
    private protected const string areaBloomKeywords_ = "_USE_AREA_BLOOM";

    private protected static readonly int result = Shader.PropertyId(UberConstants.bloomTex), parameters = Shader.PropertyId("_Params"), area = Shader.PropertyId("_CutParms1"), areaPlace = Shader.PropertyId("_CutParms2");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && ZUberRenderPass.IsRuntimeActive && FetchVolume<ZBloomVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => cmd.SetKeyword(UberConstants.bloomUberKeywords, true);

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // The bloom passes share this keyword, so one that was not configured must leave it alone,
        // or it would switch off what another has set.
        if (isConfigureSuccess)
            cmd.SetKeyword(UberConstants.bloomUberKeywords, false);
    }

    /// <summary>What glows more in one part of the picture.</summary>
    private protected static void SetArea(CommandList cmd, ZBloomCutVolume cut, float threshold, float scatter, Vector2 center, Vector2 scale)
    {
        cmd.SetKeyword(areaBloomKeywords_, cut.IsActive());
        var least = Linear(threshold);
        // The shader gets the threshold in linear light and half of it: 1 gives 1 and 0.5.
        cmd.SetGlobalVector(area, new Vector4(cut.Weight.Value, least, least * 0.5f, Spread(scatter)));
        cmd.SetGlobalVector(areaPlace, new Vector4(center.X, center.Y, scale.X, scale.Y));
    }

    private protected static float Linear(float brightness) => new Color(brightness, 0, 0).Linear.R;

    /// <summary>
    /// Keeps the share between 0.05 and 0.95, so neither end of the blend vanishes; 0.7 gives 0.68.
    /// </summary>
    private protected static float Spread(float scatter) => 0.05f + 0.9f * Mathf.Clamp01(scatter);

    /// <summary>
    /// The old content of the target is dropped unless the caller passes Load, which a step that
    /// blends over an earlier picture needs.
    /// </summary>
    private protected void Step(CommandList cmd, RenderTargetId source, int target, int pass, LoadAction load = LoadAction.DontCare)
    {
        RenderTargetId to = new(target);
        cmd.SetRenderTarget(to, load, StoreAction.Store, to, LoadAction.DontCare, StoreAction.DontCare);
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, source);
        ZRenderingUtils.Cover(cmd, material!, pass);
    }
}
