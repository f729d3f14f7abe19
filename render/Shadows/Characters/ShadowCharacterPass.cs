using Orvex.Core;

namespace Halvor.Rendering;

/// <summary>Draws the shadows of characters round the player into a map of their own, which is finer than that of the land. They never get long.</summary>
public sealed class ShadowCharacterPass : ZScriptableRendererPassSingleton<ShadowCharacterPass>
{
    const string Keyword = "_CHARACTER_SHADOWS";
    const int k_ShadowmapBufferBits = 16, MostTexels = 2048;
    const float HalfHeight = 7, SlopeBias = 2.5f;
    /// <summary>From this share of the squared distance on shadows fade out.</summary>
    const float FadeStart = 0.95f;

    static readonly int texture = Shader.PropertyId("_ShadowmapCharacter"), parameters = Shader.PropertyId("_ShadowMapCharacterParams"), matrix = Shader.PropertyId("_ShadowMapCharacterMatrix"),
        size = Shader.PropertyId("_ShadowMapCharacterSize");
    /// <summary>The place that characters are drawn from into their maps.</summary>
    internal static readonly int center = Shader.PropertyId("_ShadowMapCharacterCenter");
    static readonly ShaderTag m_ShadowPassName = new("CustomShadowCaster");

    /// <summary>How dark they are.</summary>
    [SerializeField] float density = 0.7f;
    [SerializeField] ShadowMapCharacterResolution resolution = ShadowMapCharacterResolution._1024x1024;
    [SerializeField] LayerMask characterLayerMask;
    /// <summary>Metres along one side of the square round the player.</summary>
    [SerializeField] float maxDistance = 20;
    /// <summary>Models with fewer details cast none.</summary>
    [SerializeField] int maxLod = 2;
    /// <summary>Shadows stand still while the sun moves on.</summary>
    [SerializeField] bool LockShadowMatrixs;
    readonly Plane[] planes = new Plane[6];
    CullingParameters view;
    Matrix4x4 m_ViewMatrix, m_ProjectionMatrix, m_ShadowTransform;
    Vector3 middle;
    float preMaxDistance;

    public ShadowMapCharacterResolution Resolution { get => resolution; set => resolution = value; }
    public float MaxDistance { get => maxDistance; set => maxDistance = value; }
    public int MaxLod { get => maxLod; set => maxLod = value; }

    /// <summary>What a played scene changes.</summary>
    public (float MaxDistance, ShadowMapCharacterResolution Resolution, bool IsLocked) Shape
    {
        get => (maxDistance, resolution, LockShadowMatrixs);
        set => (maxDistance, resolution, LockShadowMatrixs) = value;
    }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        view = cullingParameters;
        return !renderer.IsFullScreenUI && !ZDrawSceneMaskPass.StandsForScene && (ZShadowCastPass.IsRuntimeActive || ShadowASMPass.IsRuntimeActive || ZShadowCachePass.IsRuntimeActive);
    }

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (renderingData.lightData.MainLight?.Light is not { Type: VeltEngine.LightType.Directional, Shadows: not LightShadowMode.None } light)
        {
            isConfigureSuccess = false;
            return;
        }
        var texels = Math.Min((int)resolution, MostTexels);
        LookFromSun(light.Transform.EulerAngles, GameContext.SceneCenterPos, texels);
        Take(cmd, texture, new RenderTextureDescriptor { Width = texels, Height = texels, DepthBits = k_ShadowmapBufferBits, ShadowCompare = true });
        var end = maxDistance * maxDistance / 4;
        var fade = end - FadeStart * end;
        cmd.SetGlobalMatrix(matrix, m_ShadowTransform);
        cmd.SetGlobalVector(size, new Vector4(1f / texels, 1f / texels, texels, texels));
        cmd.SetGlobalVector(parameters, new Vector4(2, 1 - density, 1 / fade, -FadeStart * end / fade));
        // What is drawn before them would need other programs for the first frame alone.
        cmd.SetKeyword(Keyword, true);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.SetRenderTarget(new RenderTargetId(texture));
        cmd.Clear(ClearFlag.Depth, default);
        cmd.SetDepthBias(1, SlopeBias);
        cmd.SetGlobalVector(center, middle);
        cmd.SetViewProjection(m_ViewMatrix, m_ProjectionMatrix);

        // Who stands beside the picture still casts a shadow into it.
        FrustumPlanes.Of(m_ProjectionMatrix * m_ViewMatrix * Matrix4x4.Translate(middle * -1), planes);
        for (var i = 0; i < planes.Length; i++)
            view.SetPlane(i, planes[i]);
        view.Options = 0;
        var seen = renderer.context!.Cull(ref view);
        var drawing = CreateDrawingSettings(m_ShadowPassName, ref renderingData, SortFlags.CommonOpaque);
        // The player may have a map of his own.
        var filter = new FilteringSettings { LayerMask = characterLayerMask & ~(ZShadowCachePass.Instance?.PlayerLayer ?? 0) };
        cmd.DrawRenderers(seen, drawing, filter);

        cmd.SetDepthBias(0, 0);
        ZScriptableRenderer.SetCameraMatrices(cmd, renderingData.cameraData, setInverseMatrices: true);
    }

    /// <summary>The keyword stays from frame to frame: materials look for their program again whenever it changes.</summary>
    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (!isConfigureSuccess)
            cmd.SetKeyword(Keyword, false);
        cmd.SetGlobalVector(parameters, new Vector4(0, 1, 1, 1));
    }

    public override void OnDispose() => Shader.DisableKeyword(Keyword);

    /// <summary>The matrices turn about the middle, which shaders take away from places before: so they stay while the player walks.</summary>
    internal void LookFromSun(Vector3 sunAngles, Vector3 player, int texels)
    {
        var half = ZShadowUtils.LookAtCharacters(sunAngles, new(maxDistance / 2, HalfHeight, maxDistance / 2), out var turn, out var view, out var projection);
        // By whole texels, so that edges don't crawl while the player walks.
        var (texel, seen) = (2 * half / texels, Quaternion.Inverse(turn) * player);
        middle = turn * new Vector3(MathF.Floor(seen.X / texel) * texel, MathF.Floor(seen.Y / texel) * texel, seen.Z);
        if (LockShadowMatrixs && Mathf.Approximately(maxDistance, preMaxDistance))
            return;
        preMaxDistance = maxDistance;
        (m_ViewMatrix, m_ProjectionMatrix) = (view, projection);
        m_ShadowTransform = ZShadowUtils.GetShadowTransform(m_ProjectionMatrix, m_ViewMatrix);
    }

    /// <summary>Where a place lies in the map, from 0 to 1.</summary>
    internal Vector3 ToMap(Vector3 world) => m_ShadowTransform.MultiplyPoint3x4(world - middle);
}
