namespace Halvor.Rendering;

/// <summary>
/// The sun's shadows as far as one sees, in squares round the player of which each is twice as wide as the one before. Near ones are drawn
/// in every second frame; in between, one of the others is, if the player has gone away from it, the sun has turned or things have come.
/// </summary>
public sealed partial class ZShadowCachePass : ZScriptableRendererPassSingleton<ZShadowCachePass>
{
    const int k_maxShadowCount = 7, PlayerPlace = k_maxShadowCount;
    const string _SHADOW_CACHE = "_SHADOW_CACHE";
    /// <summary>Degrees that the sun turns before any square follows it: less than a texel on the ground.</summary>
    const float SunStep = 0.1f;
    const float SlopeBias = 2.5f;

    static readonly float[] s_thresholds = [3, 7, 13, 29, 59, 107, 239];
    static readonly int texture = Shader.PropertyId("_ShadowmapCacheTexture"), transforms = Shader.PropertyId("_CachedShadowTransform"), parameters = Shader.PropertyId("_CachedShadowParams"),
        size = Shader.PropertyId("_CachedShadowmapSize"), centers = Shader.PropertyId("_CachedShadowCenter"), near = Shader.PropertyId("_CachedCascadeDisRadiiNear"),
        far = Shader.PropertyId("_CachedCascadeDisRadiiFar"), count = Shader.PropertyId("_CachedCascadeCount"), bias = Shader.PropertyId("_ShadowBias"), direction = Shader.PropertyId("_LightDirection");

    [SerializeField] CachedShadowSettings m_ShadowSetting = new();
    readonly ShadowCacheAtlas m_CacheTarget = new();
    readonly List<ShadowCacheLayer> m_ShadowLayers = [];
    readonly Queue<int> m_UpdateLayerQueue = [];
    /// <summary>From the world to each square as it was last drawn, and to the player's. Without a shadow where nothing was.</summary>
    readonly Matrix4x4[] cachedShadowTrans = new Matrix4x4[k_maxShadowCount + 2], drawProjections = new Matrix4x4[k_maxShadowCount], drawViews = new Matrix4x4[k_maxShadowCount];
    readonly Vector4[] cachedCenterPos = new Vector4[k_maxShadowCount + 1];
    Quaternion sun = Quaternion.Identity;
    float lastYaw = float.MaxValue;
    bool m_UpdateRealtimeLayer, isPublished;

    public CachedShadowSettings shadowSettings => m_ShadowSetting;

    /// <summary>Round whom the shadows lie, and on which layer he is alone, if on any; without a player round the camera.</summary>
    public (Vector3 Place, int? Layer)? playerObject { get; set; }

    /// <summary>Things have come or gone everywhere.</summary>
    public bool forceUpdateAll { get; set; }

    /// <summary>Far squares may be drawn bit by bit.</summary>
    public bool delayDrawShadowCache { get; set; } = true;

    public static bool SupportSoftShadow
    {
        get => Instance?.m_ShadowSetting.isSoftShadow ?? false;
        set
        {
            if (Instance is { } pass && pass.m_ShadowSetting.isSoftShadow != value)
                (pass.m_ShadowSetting.isSoftShadow, pass.isSettingsDirty) = (value, true);
        }
    }

    int RealtimeLayers => Math.Min(m_ShadowSetting.realtimeCascade, m_ShadowSetting.numOfCascade);

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        // Other cameras find what was drawn for the main one.
        if (renderer.IsFullScreenUI || !ZHizMapPass.IsFor(cameraData))
            return false;
        cullingParameters.Options |= CullingOptions.ShadowCasters;
        cullingParameters.ShadowDistance = MathF.Max(cullingParameters.ShadowDistance, m_ShadowSetting.firstShadowmapRange << RealtimeLayers - 1);
        return true;
    }

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (renderingData.lightData.MainLight is not { Light: { Type: VeltEngine.LightType.Directional, Shadows: not LightShadowMode.None } light })
        {
            isConfigureSuccess = false;
            return;
        }
        var isNew = m_CacheTarget.Create((int)m_ShadowSetting.cascadeResolution, m_ShadowSetting.numOfCascade + (m_ShadowSetting.renderPlayerShadow ? 1 : 0));
        if (isSettingsDirty || isNew)
            MakeLayers();
        SetupPlayer(light);
        var place = playerObject?.Place ?? renderingData.cameraData.camera.Transform.Position;
        UpdateLight(place, light.Transform);
    }

    void MakeLayers()
    {
        m_ShadowLayers.Clear();
        // What waits belongs to the old ones.
        m_UpdateLayerQueue.Clear();
        Array.Clear(cachedShadowTrans);
        Array.Clear(cachedCenterPos);
        for (var i = 0; i < m_ShadowSetting.numOfCascade; i++)
            m_ShadowLayers.Add(new(m_ShadowSetting.firstShadowmapRange << i, s_thresholds[i]));
    }

    void UpdateLight(Vector3 position, Transform light)
    {
        if (Vector3.Angle(sun * Vector3.Forward, light.Forward) > SunStep)
            sun = light.Rotation;
        var yaw = light.EulerAngles.Y;
        var force = forceUpdateAll || MathF.Abs(lastYaw - yaw) > m_ShadowSetting.angleOffset;
        if (force)
            lastYaw = yaw;
        for (var i = 0; i < m_ShadowLayers.Count; i++)
        {
            var follows = i < RealtimeLayers;
            m_ShadowLayers[i].SetCenterPos(position, light.Right, light.Up, follows || force);
            if (follows)
                m_ShadowLayers[i].PrepareUpdate();
        }
        forceUpdateAll = false;
    }

    public override void Execute(ref RenderContext context, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Casters are chosen while the commands run. No other pass may find the sun changed.
        var light = renderingData.lightData.MainLight!.Value.Light!;
        var (layers, groups) = (light.CullingMask, light.RenderingLayerMask);
        var casters = layers & (m_ShadowSetting.staticLayerMask | (m_UpdateRealtimeLayer ? (int)m_ShadowSetting.dynamicLayerMask : 0));
        try
        {
            if (casters != 0)
                light.CullingMask = casters;
            if (!m_UpdateRealtimeLayer && m_UpdateLayerQueue.TryPeek(out var next))
                light.RenderingLayerMask = 1u << (int)m_ShadowLayers[next].updateRendingerLayer - 1;
            base.Execute(ref context, ref renderingData, renderer);
        }
        finally
        {
            (light.CullingMask, light.RenderingLayerMask) = (layers, groups);
        }
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Nothing throws shadows behind a picture that stands for the scene.
        if (!ZDrawSceneMaskPass.StandsForScene)
            Renew(cmd, ref renderingData, renderer);
        Publish(cmd, renderingData.lightData.MainLight!.Value.Light!.ShadowStrength);
        ZScriptableRenderer.SetCameraMatrices(cmd, renderingData.cameraData, setInverseMatrices: true);
    }

    void Renew(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.SetDepthBias(1, SlopeBias);
        if (m_UpdateRealtimeLayer)
        {
            for (var i = 0; i < RealtimeLayers; i++)
                DrawAtOnce(cmd, i, renderingData);
            RenderPlayerShadow(cmd, ref renderingData);
        }
        // Far ones show the land, which a stage hides.
        else if (!renderer.IsExtendRenderScale && m_UpdateLayerQueue.TryPeek(out var next) && DrawFar(cmd, next, renderingData, renderer))
            m_UpdateLayerQueue.Dequeue();
        m_UpdateRealtimeLayer = !m_UpdateRealtimeLayer;
        if (m_UpdateLayerQueue.Count == 0)
            for (var i = RealtimeLayers; i < m_ShadowLayers.Count; i++)
                if (m_ShadowLayers[i].PrepareUpdate())
                    m_UpdateLayerQueue.Enqueue(i);
        cmd.SetDepthBias(0, 0);
    }

    void DrawAtOnce(CommandList cmd, int index, in ZRenderingData renderingData)
    {
        cmd.SetRenderTarget(new RenderTargetId(m_CacheTarget.GetShadowmapRT(), 0, index));
        DrawShadow(cmd, index, renderingData, 0);
    }

    /// <summary>Bit by bit it is drawn beside the squares, which stay as they are until all is there.</summary>
    /// <returns>Whether the square is complete.</returns>
    bool DrawFar(CommandList cmd, int index, in ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (!delayDrawShadowCache || m_ShadowSetting.delayDrawCacheFrame == 0)
        {
            DrawAtOnce(cmd, index, renderingData);
            return true;
        }
        var beside = m_CacheTarget.GetTempBufferRT();
        cmd.SetRenderTarget(beside);
        if (m_ShadowLayers[index].updateRendingerLayer == 1)
            cmd.Clear(ClearFlag.Depth, default);
        if (!DrawShadow(cmd, index, renderingData, m_ShadowSetting.delayDrawCacheFrame))
            return false;
        cmd.SetDepthBias(0, 0);
        cmd.SetRenderTarget(new RenderTargetId(m_CacheTarget.GetShadowmapRT(), 0, index));
        cmd.SetGlobalTexture(ZShaderPropertyId.depthAttachment, beside);
        ZRenderingUtils.Cover(cmd, renderer.m_CopyDepthMaterial!, 0);
        return true;
    }

    bool DrawShadow(CommandList cmd, int index, in ZRenderingData renderingData, uint steps)
    {
        var (layer, texels) = (m_ShadowLayers[index], (int)m_ShadowSetting.cascadeResolution);
        ref var view = ref drawViews[index];
        ref var proj = ref drawProjections[index];
        if (layer.updateRendingerLayer == 1)
            ShadowCacheUtils.CalulateCasterMatrix(sun, layer.DrawCenter, layer.Radius, texels, m_ShadowLayers[^1].Radius, out proj, out view);
        var texel = -2 * layer.Radius / texels;
        cmd.SetGlobalVector(bias, new Vector4(m_ShadowSetting.depthBias * texel, m_ShadowSetting.normalBias * texel));
        // With the sun itself, which never stands still, what stays would be drawn in each frame.
        cmd.SetGlobalVector(direction, sun * Vector3.Back);
        cmd.SetViewProjection(view, proj);
        if (!layer.DrawShadow(cmd, renderingData, proj * view, steps))
            return false;
        cachedShadowTrans[index] = ZShadowUtils.GetShadowTransform(proj, view);
        cachedCenterPos[index] = new(layer.DrawCenter.X, layer.DrawCenter.Y, layer.DrawCenter.Z, 1);
        return true;
    }

    void Publish(CommandList cmd, float strength)
    {
        var (width, shadows) = ((float)m_ShadowSetting.cascadeResolution, m_ShadowSetting);
        cmd.SetGlobalTexture(texture, m_CacheTarget.GetShadowmapRT());
        cmd.SetGlobalVector(size, new Vector4(1 / width, 1 / width, width, width));
        cmd.SetGlobalInt(count, shadows.numOfCascade);
        cmd.SetGlobalMatrices(transforms, cachedShadowTrans);
        cmd.SetGlobalVector(parameters, new Vector4(shadows.strength * strength, shadows.isSoftShadow ? 1 : 0));
        cmd.SetGlobalVectors(centers, cachedCenterPos);
        cmd.SetGlobalVector(near, new Vector4(SquareOf(0), SquareOf(1), SquareOf(2), SquareOf(3)));
        cmd.SetGlobalVector(far, new Vector4(SquareOf(4), SquareOf(5), SquareOf(6)));
        cmd.SetKeyword(_SHADOW_CACHE, isPublished = true);

        // Squared radii.
        float SquareOf(int layer) => MathF.Pow(m_ShadowSetting.firstShadowmapRange << layer, 2) / 4;
    }

    /// <summary>The keyword stays from frame to frame: materials look for their program again whenever it changes.</summary>
    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (!isPublished)
            cmd.SetKeyword(_SHADOW_CACHE, false);
        isPublished = isPlayerShadowSetupSuccess = false;
    }

    public override void OnDispose()
    {
        Shader.DisableKeyword(_SHADOW_CACHE);
        m_ShadowLayers.Clear();
        m_CacheTarget.Release();
        lastYaw = float.MaxValue;
    }
}
