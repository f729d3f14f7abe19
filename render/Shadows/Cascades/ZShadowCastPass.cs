/*
 * OnConfigure widens culling to the shadow distance, OnSetup makes the map and works out a slice
 * and a sphere for each cascade, Draw casts into the map and publishes what shaders need, and
 * OnCleanup takes the keyword back if setup found nothing to do. Slices, spheres and matrices live
 * in fields that outlast the frame. OnSetup and Draw both ask Updates, so while the map is held
 * still they leave those fields alone, and what is published keeps fitting the old picture.
 */
namespace Halvor.Rendering;

/// <summary>
/// Draws the sun's shadows near the camera, in up to three maps of growing reach that stand side by side in one texture, and
/// tells shaders how to read them.
/// </summary>
public sealed class ZShadowCastPass : ZScriptableRendererPassSingleton<ZShadowCastPass>
{
    /// <summary>
    /// Sizes the arrays below; spheres must have as many entries, since publishing walks both with
    /// one index.
    /// </summary>
    const int k_MaxCascades = 3, k_ShadowmapBufferBits = 16;
    const string k_ShadowmapTextureName = "_MainLightShadowmapTextureArray";

    static readonly int texture = Shader.PropertyId(k_ShadowmapTextureName), worldToShadow = Shader.PropertyId("_MainLightWorldToShadow"),
        radii = Shader.PropertyId("_CascadeShadowSplitSphereRadii"), size = Shader.PropertyId("_MainLightShadowmapSize"),
        distance = Shader.PropertyId("_MainLightCastShadowDistance"), count = Shader.PropertyId("_MainLightCascadesCount");
    static readonly int[] spheres = [Shader.PropertyId("_CascadeShadowSplitSpheres0"), Shader.PropertyId("_CascadeShadowSplitSpheres1"), Shader.PropertyId("_CascadeShadowSplitSpheres2")];

    [SerializeField] ZShadowSettings m_ShadowSettings = new();
    // The last one belongs to places that no cascade covers.
    readonly Matrix4x4[] m_ShadowMatrices = new Matrix4x4[k_MaxCascades + 1];
    readonly ZShadowSliceData[] m_CascadeSlices = new ZShadowSliceData[k_MaxCascades];
    readonly Vector4[] m_CascadeSplitDistances = new Vector4[k_MaxCascades];
    readonly List<HomeWindowRenderer> m_homeWindowInfos = [];
    RenderTexture? m_ShadowmapTexture;
    /// <summary>
    /// Cleared with each new map and set only in Draw, so a setup that ends without drawing is
    /// tried again in the next frame, even under UnableUpdateShadowMap.
    /// </summary>
    bool drawnOnce;

    public ZShadowSettings shadowSettings => m_ShadowSettings;
    public ZShadowSliceData[] shadowSliceDatas => m_CascadeSlices;

    /// <summary>Keeps the maps as they are, while a scene is played that needs the light to stand still.</summary>
    public bool UnableUpdateShadowMap { get; set; }

    public static bool UseDiffFrameUpdate
    {
        get => Instance?.m_ShadowSettings.useDiffFrameUpdate ?? false;
        set
        {
            if (Instance is { } pass)
                pass.m_ShadowSettings.useDiffFrameUpdate = value;
        }
    }

    public void AddHomeWindow(HomeWindowRenderer renderer) => m_homeWindowInfos.Add(renderer);
    /// <summary>
    /// Records compare by value, so this takes out the first window with equal mesh, material,
    /// matrix and pass; an unknown one changes nothing.
    /// </summary>
    public void RemoveHomeWindow(HomeWindowRenderer renderer) => m_homeWindowInfos.Remove(renderer);

    /// <summary>
    /// Gives the matrix of the last setup that updated, which in a held frame is still the one the
    /// map was drawn with. The index must be below k_MaxCascades.
    /// </summary>
    public Matrix4x4 GetShadowProjectMatrix(CameraKind cameraType, int cascadesIndex) => m_CascadeSlices[cascadesIndex].projectionMatrix;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        // A count outside 1 to 3 would overrun the slice arrays or give a map without width.
        if (renderer.IsFullScreenUI || m_ShadowSettings.cascadesCount is < 1 or > k_MaxCascades)
            return false;
        cullingParameters.Options |= CullingOptions.ShadowCasters;
        // Other passes may need a longer reach, so the distance is only ever raised. OnSetup makes
        // up for the difference.
        cullingParameters.ShadowDistance = MathF.Max(cullingParameters.ShadowDistance, m_ShadowSettings.shadowDistance);
        return true;
    }

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (renderingData.lightData.MainLight?.Light is not { Shadows: not LightShadowMode.None } light)
        {
            isConfigureSuccess = false;
            return;
        }
        // The maps stand in a row: 3 cascades of 1024 texels make a texture of 3072 by 1024.
        int cascades = m_ShadowSettings.cascadesCount, height = m_ShadowSettings.shadowmapResolution, width = height * cascades;
        if (m_ShadowmapTexture is not { } map || map.Width != width || map.Height != height)
        {
            m_ShadowmapTexture?.Release();
            m_ShadowmapTexture = ZShadowUtils.CreateShadowTexture(k_ShadowmapTextureName, width, height, k_ShadowmapBufferBits);
            drawnOnce = false;
        }
        // Splits are shares of the culled distance, which another pass may have raised. With a
        // shadow distance of 50 and culling up to 200 the share is 0.25, so splits of 0.2 and 0.5
        // become 0.05 and 0.125, and the third cascade ends at 0.25. Where culling reaches less
        // far, the share stops at 1.
        var share = MathF.Min(m_ShadowSettings.shadowDistance / renderingData.cullResults.ShadowDistance, 1);
        var ratios = cascades switch
        {
            3 => new Vector3(m_ShadowSettings.cascadesSplit3.X, m_ShadowSettings.cascadesSplit3.Y, 1) * share,
            2 => new Vector3(m_ShadowSettings.cascadesSplit2 * share, share, 1),
            _ => new Vector3(share, 1),
        };
        // The held map needs the slices and spheres that it was drawn with, so they must not be
        // worked out anew.
        if (!Updates)
            return;
        // Windows are drawn from their own list, so they count as casters even if culling finds
        // none.
        var any = m_homeWindowInfos.Count > 0;
        for (var i = 0; i < cascades; i++)
        {
            ref var slice = ref m_CascadeSlices[i];
            // One split more is asked for than is drawn: it takes the rest from the shadow
            // distance to the end of culling, so that the last real cascade doesn't stretch over
            // it. The |= evaluates its right side even when any is already true; with || later
            // slices would stay unfilled.
            any |= ZShadowUtils.ExtractDirectionalLightMatrix(m_ShadowSettings, renderingData.cullResults, ratios, cascades + 1, renderingData.lightData.mainLightIndex, i, width, height,
                light.ShadowNearPlane, out m_CascadeSplitDistances[i], ref slice);
            // With -1 the slice has no terrain view; otherwise terrain alone is enough to have the
            // maps drawn.
            slice.terrainView = ZTerrainGpuComputePass.Runs ? ZTerrainGpuBuilder.Instance.AddShadowCullMVP(slice.projectionMatrix * slice.viewMatrix) : -1;
            any |= slice.terrainView >= 0;
        }
        isConfigureSuccess = any;
        // Without casters nothing must read the shadows of an earlier frame; with the first ones, what is drawn before them would need programs for that frame alone.
        cmd.SetKeyword(ZShaderKeywordStrings.MainLightShadows, any);
    }

    /// <summary>A map that was just made has to be drawn once, whatever else holds it still.</summary>
    bool Updates => !UnableUpdateShadowMap || !drawnOnce;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var light = renderingData.lightData.MainLight!.Value;
        var index = renderingData.lightData.mainLightIndex;
        // Before they are cast: things would need other programs for that in the first frame than in all others.
        cmd.SetKeyword(ZShaderKeywordStrings.CastingPunctualLightShadow, false);
        cmd.SetKeyword(ZShaderKeywordStrings.MainLightShadows, true);
        cmd.SetKeyword(ZShaderKeywordStrings.MainLightShadowCascades, m_ShadowSettings.cascadesCount > 1);
        cmd.SetKeyword(ZShaderKeywordStrings.SoftShadows, m_ShadowSettings.supportsSoftShadows && light.Light!.Shadows == LightShadowMode.Soft);
        // Only the casting is skipped for a held map. Keywords and constants are set in either
        // case.
        if (Updates)
        {
            cmd.SetRenderTarget(m_ShadowmapTexture);
            var settings = new ShadowDrawingSettings(renderingData.cullResults, index, CullingProjection.Orthographic) { OnlySeen = true };
            for (var i = 0; i < m_ShadowSettings.cascadesCount; i++)
            {
                ref var slice = ref m_CascadeSlices[i];
                slice.splitData.CascadeBlend = 1;
                settings.Split = slice.splitData;
                // The bias depends on the slice's projection and resolution, so it is set before
                // each slice is drawn.
                ZShadowUtils.SetupShadowCasterConstantBuffer(cmd, light, ZShadowUtils.GetShadowBias(m_ShadowSettings, light, index, slice.projectionMatrix, slice.resolution));
                ZShadowUtils.RenderShadowSlice(cmd, slice, settings, slice.projectionMatrix, slice.viewMatrix, m_homeWindowInfos);
                m_ShadowMatrices[i] = slice.shadowTransform;
            }
            // Clears from the first unused cascade to the end: with 2 cascades, entries 2 and 3.
            // The last entry thus stays zero, and a lowered count leaves no old matrix behind.
            Array.Clear(m_ShadowMatrices, m_ShadowSettings.cascadesCount, m_ShadowMatrices.Length - m_ShadowSettings.cascadesCount);
            drawnOnce = true;
        }
        SetupMainLightShadowReceiverConstants(cmd, light.Light!.ShadowStrength);
        // The slices were drawn with the sun's matrices; later passes need the camera's.
        ZScriptableRenderer.SetCameraMatrices(cmd, renderingData.cameraData, setInverseMatrices: true);
    }

    void SetupMainLightShadowReceiverConstants(CommandList cmd, float strength)
    {
        cmd.SetGlobalTexture(texture, m_ShadowmapTexture);
        cmd.SetGlobalMatrices(worldToShadow, m_ShadowMatrices);
        ZShadowUtils.SetupShadowReceiverConstantBuffer(cmd, ZShadowUtils.GetMainLightShadowParams(m_ShadowSettings, strength));
        for (var i = 0; i < k_MaxCascades; i++)
            cmd.SetGlobalVector(spheres[i], m_CascadeSplitDistances[i]);
        // W holds a sphere's radius. Squared, it can be compared with a squared distance without a
        // root.
        cmd.SetGlobalVector(radii, new Vector4(Square(m_CascadeSplitDistances[0].W), Square(m_CascadeSplitDistances[1].W), Square(m_CascadeSplitDistances[2].W)));
        cmd.SetGlobalFloat(distance, m_ShadowSettings.shadowDistance);
        cmd.SetGlobalFloat(count, m_ShadowSettings.cascadesCount);
        // Size of one texel first, then the whole texture with all cascades, so width and height
        // differ once there are several.
        cmd.SetGlobalVector(size, new Vector4(1f / m_ShadowmapTexture!.Width, 1f / m_ShadowmapTexture.Height, m_ShadowmapTexture.Width, m_ShadowmapTexture.Height));
    }

    /// <summary>The keyword stays from frame to frame as long as there are shadows: materials look for their program again whenever it changes.</summary>
    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // OnSetup clears the flag when the light casts no shadows or no cascade has anything to
        // draw.
        if (!isConfigureSuccess)
            cmd.SetKeyword(ZShaderKeywordStrings.MainLightShadows, false);
    }

    public override void OnDispose()
    {
        Shader.DisableKeyword(ZShaderKeywordStrings.MainLightShadows);
        m_ShadowmapTexture?.Release();
        // With null here, the next OnSetup makes a new map and has it drawn.
        m_ShadowmapTexture = null;
    }

    static float Square(float v) => v * v;
}
