/*
 * Works through the queue in VolumeLightMgr.ShadowLights, which VolumeLightObject.Update fills
 * while a lamp asks for shadows. OnConfigure widens culling when lamps wait, OnSetup finds each
 * lamp among the visible lights and computes the matrices of its sides, and Draw renders them into
 * the lamp's own texture and takes it off the queue. OnSetup and Draw both take the first
 * m_maxUpdateCountPerFrame entries, so the queue must not change between them.
 */
namespace Halvor.Rendering;

/// <summary>Draws the shadows of lamps whose light is seen in the air: once for each, a few lamps a frame.</summary>
public sealed class VolumeLightShadowPass : ZScriptableRendererPassSingleton<VolumeLightShadowPass>
{
    const float Reach = 1024;

    /// <summary>Texels up to which an opening counts, and the degrees that a side sees beyond the right angle: for itself, and for soft edges.</summary>
    static readonly (int Texels, float Degrees, float Soft)[] openings =
        [(16, 43, 9.35f), (32, 18.55f, 9.35f), (64, 8.63f, 4.07f), (128, 4.13f, 1.77f), (256, 2.03f, 0.85f), (512, 1, 0.39f), (1024, 0.5f, 0.17f), (int.MaxValue, 4, 0)];

    static readonly int isPunctual = Shader.PropertyId("_EnablePunctualLightShadow");

    [SerializeField] ZShadowSettings shadowSettings = new() { supportsSoftShadows = true, shadowDepthBias = 1 };
    [SerializeField] int m_maxUpdateCountPerFrame = 1;

    static List<VolumeLightObject> Waiting => VolumeLightMgr.Instance.ShadowLights;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        if (renderer.IsFullScreenUI || Waiting.Count == 0)
            return false;
        cullingParameters.ShadowDistance = Reach;
        // Casters are asked for, and occlusion is left out because something hidden from the
        // camera can still throw a shadow into view.
        cullingParameters.Options = (cullingParameters.Options | CullingOptions.ShadowCasters) & ~CullingOptions.Occlusion;
        return true;
    }

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        for (var i = 0; i < Math.Min(m_maxUpdateCountPerFrame, Waiting.Count); i++)
        {
            var lamp = Waiting[i];
            // The index holds for this frame's list only, so it is looked up again before each
            // use; -1 keeps both LookAround and the drawing away from the lamp.
            lamp.VisibleLightIndex = GetVisibleLightIndex(renderingData.lightData.visibleLights, lamp.LightComponent);
            if (lamp.VisibleLightIndex >= 0 && lamp.ShadowMaps is not null)
                LookAround(lamp, renderingData.cullResults);
        }
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.SetGlobalFloat(isPunctual, 1);
        // Backwards, so that RemoveAt moves only entries that are already done.
        for (var i = Math.Min(m_maxUpdateCountPerFrame, Waiting.Count) - 1; i >= 0; i--)
        {
            var lamp = Waiting[i];
            if (lamp.VisibleLightIndex >= 0 && lamp.ShadowMaps is not null)
                Draw(cmd, lamp, renderingData);
            // Also reached by a lamp that was not drawn. Without this call its Update would put it
            // back on the queue; with it, the next Update switches the light itself off.
            lamp.BakedCall();
            Waiting.RemoveAt(i);
        }
        cmd.SetGlobalFloat(isPunctual, 0);
        // Each slice was drawn with the lamp's view and projection, so the camera's must be set
        // again for later passes.
        ZScriptableRenderer.SetCameraMatrices(cmd, renderingData.cameraData, setInverseMatrices: true);
    }

    public static int GetVisibleLightIndex(IReadOnlyList<VisibleLight> visibleLights, Light? light)
    {
        for (var i = 0; i < visibleLights.Count; i++)
            if (ReferenceEquals(visibleLights[i].Light, light))
                return i;
        return -1;
    }

    public static float GetPointLightShadowFrustumFovBiasInDegrees(int shadowSliceResolution, bool shadowFiltering)
    {
        // The rows rise in texels and the first that is large enough wins, so their order matters;
        // the last takes whatever is larger. A side of 256 with soft edges gets 2.03 + 0.85 = 2.88
        // degrees.
        var opening = Array.Find(openings, opening => shadowSliceResolution <= opening.Texels);
        return opening.Degrees + (shadowFiltering ? opening.Soft : 0);
    }

    static void LookAround(VolumeLightObject lamp, CullingResults seen)
    {
        var sides = lamp.Sides;
        for (var side = 0; side < sides; side++)
        {
            // By reference, so that the matrices land in the lamp's array, where Draw reads them
            // later in the frame.
            ref var slice = ref lamp.AdditionalLightsShadowSlices[side];
            Matrix4x4 toShadow;
            // Whether anything casts a shadow there or not: the square has to be cleared.
            _ = lamp.Type == VolumeLightType.Spot
                ? ZShadowUtils.ExtractSpotLightMatrix(seen, lamp.VisibleLightIndex, out toShadow, out slice.viewMatrix, out slice.projectionMatrix, out slice.splitData)
                : ZShadowUtils.ExtractPointLightMatrix(seen, lamp.VisibleLightIndex, (CubeFace)side, GetPointLightShadowFrustumFovBiasInDegrees(lamp.Resolution, true),
                    out toShadow, out slice.viewMatrix, out slice.projectionMatrix, out slice.splitData);
            lamp.SetupSuccess[side] = true;
            (slice.resolution, slice.offsetX, slice.offsetY) = (lamp.Resolution, lamp.Resolution * side, 0);
            // Squeezes the side's square into its share of the wide texture, to match offsetX. For
            // side 2 of 6, x is divided by 6 and moved by 1/3, so 0 to 1 becomes 0.333 to 0.5.
            lamp.ShadowTransform[side] = Matrix4x4.Trs(new Vector3((float)side / sides, 0), Quaternion.Identity, new Vector3(1f / sides, 1, 1)) * toShadow;
        }
    }

    void Draw(CommandList cmd, VolumeLightObject lamp, in ZRenderingData data)
    {
        // One settings object serves all lamps, so this lamp's biases must be in it before
        // GetShadowBias reads them below.
        var light = data.lightData.visibleLights[lamp.VisibleLightIndex];
        (shadowSettings.shadowDepthBias, shadowSettings.shadowNormalBias) = (light.Light!.ShadowBias, light.Light.ShadowNormalBias);
        cmd.SetRenderTarget(lamp.ShadowMaps);
        for (var side = 0; side < lamp.Sides; side++)
        {
            var slice = lamp.AdditionalLightsShadowSlices[side];
            var place = light.Position;
            // The sphere is the lamp's whole reach, the same for each side, in place of the one
            // that came with the split.
            slice.splitData.CullingSphere = new Vector4(place.X, place.Y, place.Z, light.Range);
            var settings = new ShadowDrawingSettings(data.cullResults, lamp.VisibleLightIndex, CullingProjection.Perspective) { Split = slice.splitData };
            ZShadowUtils.SetupShadowCasterConstantBuffer(cmd, light, ZShadowUtils.GetShadowBias(shadowSettings, light, lamp.VisibleLightIndex, slice.projectionMatrix, slice.resolution));
            ZShadowUtils.RenderShadowSlice(cmd, slice, settings, slice.projectionMatrix, slice.viewMatrix);
        }
    }
}
