namespace Halvor.Rendering;

/// <summary>
/// One step of drawing a camera. It is asked before the view is culled whether it runs; all that run are set up, then carried
/// out in their order, and cleaned up after the last camera of the frame.
/// </summary>
public abstract class ZScriptableRendererPass : DataAsset, IDisposable
{
    [SerializeField] bool m_Active = true;
    [SerializeField] bool m_GameView = true;
    [SerializeField] bool m_SceneView = true;
    [SerializeField] bool m_Preview = true;
    [SerializeField] bool m_EditorOnly;
    /// <summary>Off from the start: the better grades switch it on.</summary>
    [SerializeField] bool m_RuntimeActive = true;
    readonly List<int> taken = [];
    bool failed;

    ProfilingSampler? profilingSampler;

    public bool isActive { get => m_Active; internal set => m_Active = value; }
    public bool supportGameView => m_GameView;
    public bool supportSceneView => m_SceneView;
    public bool supportPreview => m_Preview;
    public bool editorOnly => m_EditorOnly;
    /// <summary>Values that follow from the stored fields have to be made again.</summary>
    public bool isSettingsDirty { get; set; } = true;
    public bool isInitialized { get; private set; }
    /// <summary>It is switched on, and nothing has kept it from running.</summary>
    internal bool isUsable => runtimeActive && !failed;
    /// <summary>It takes part in the frame.</summary>
    public bool isConfigureSuccess { get; internal set; }

    /// <summary>Switched by the quality settings and the game while it runs.</summary>
    public virtual bool runtimeActive { get => m_RuntimeActive && m_Active; set => m_RuntimeActive = value; }

    /// <summary>It makes another picture of the finished one, which has to lie in a texture for that.</summary>
    internal virtual bool RedrawsFinished => false;

    /// <summary>It runs a list of its own.</summary>
    public virtual bool isGroup => false;

    /// <summary>Before the view is culled. May ask for more or less to be seen.</summary>
    /// <returns>Whether the pass runs for this camera.</returns>
    public abstract bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer);
    public virtual void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) { }

    /// <summary>Carries out what <see cref="Draw"/> records.</summary>
    public virtual void Execute(ref RenderContext context, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var cmd = CommandList.Get();
        try
        {
            cmd.BeginSample(profilingSampler!);
            Draw(cmd, ref renderingData, renderer);
            cmd.EndSample(profilingSampler!);
            context.Execute(cmd);
        }
        finally
        {
            CommandList.Return(cmd);
        }
    }

    /// <summary>The commands of this pass. They run together once all are there.</summary>
    protected virtual void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) { }

    /// <summary>After the frame, also where the pass didn't run. Textures that it took go back by themselves.</summary>
    public virtual void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) { }
    /// <summary>Makes what lasts; false when something is missing.</summary>
    public virtual bool OnInitialize() => true;
    public virtual void OnDispose() { }
    public virtual void AfterInitialized() { }
    public virtual void AfterDisposed(bool disposing) { }

    public void Initialize()
    {
        profilingSampler ??= new ProfilingSampler(Name.Length > 0 ? Name : GetType().Name);
        if (isInitialized)
            Dispose(true);
        isInitialized = OnInitialize();
        if (!isInitialized)
        {
            failed = true;
            return;
        }
        AfterInitialized();
        isSettingsDirty = true;
    }

    public void Dispose() => Dispose(true);

    /// <param name="disposing">The pass leaves for good and is not only switched off.</param>
    public void Dispose(bool disposing)
    {
        failed = false;
        if (!isInitialized)
            return;
        OnDispose();
        AfterDisposed(disposing);
        isInitialized = isConfigureSuccess = false;
        isSettingsDirty = true;
    }

    /// <summary>A texture that goes by a property id until the frame is done.</summary>
    protected void Take(CommandList cmd, int id, in RenderTextureDescriptor descriptor, FilterMode filter = FilterMode.Bilinear)
    {
        // The half of a tiny window still has a pixel.
        cmd.GetTemporary(id, descriptor with { Width = Math.Max(descriptor.Width, 1), Height = Math.Max(descriptor.Height, 1) }, filter);
        // A second camera takes over the texture of the first.
        if (!taken.Contains(id))
            taken.Add(id);
    }

    /// <summary>
    /// Binds where this pass writes the finished picture: the camera's output, or a texture as large as the present picture while a
    /// later pass goes on with it.
    /// </summary>
    protected void BindFinished(CommandList cmd, int between, GraphicsFormat format, in ZCameraData camera, ZScriptableRenderer renderer)
    {
        var target = ZScriptableRenderer.OutputOf(camera);
        if (renderer.IsRedrawnAfter(this, camera))
        {
            Take(cmd, between, camera.cameraTargetDescriptor with { Format = format, DepthBits = 0 });
            target = new RenderTargetId(between);
        }
        ZScriptableRenderer.SetActiveRenderTarget(cmd, target, ClearFlag.All, ClearFlag.Depth);
    }

    /// <summary>The blended settings of a kind for the camera that is drawn.</summary>
    public static T FetchVolume<T>() where T : VolumeComponent => Volumes.Stack.Get<T>();

    /// <summary>The pass of a kind, which may stand in a group.</summary>
    internal virtual ZScriptableRendererPass? Find(Type type) => GetType() == type ? this : null;

    /// <summary>Whether its switches let it run for a kind of camera.</summary>
    internal bool Supports(CameraKind kind) => kind switch
    {
        CameraKind.Game => m_GameView,
        CameraKind.SceneView => m_SceneView,
        CameraKind.Preview => m_Preview,
        _ => false,
    };

    internal void Configure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        if (!runtimeActive)
        {
            Dispose(disposing: !isActive);
            return;
        }
        if (failed)
            return;
        try
        {
            if (!isInitialized)
                Initialize();
            isConfigureSuccess = isInitialized && Supports(cameraData.cameraType) && OnConfigure(ref cullingParameters, ref cameraData, renderer);
        }
        catch (Exception e)
        {
            Fail(e);
        }
    }

    internal void SetUp(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        try
        {
            OnSetup(cmd, ref renderingData, renderer);
            isSettingsDirty = !isConfigureSuccess;
        }
        catch (Exception e)
        {
            Fail(e);
        }
    }

    internal void Run(RenderContext context, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var before = renderer.Present;
        try
        {
            Execute(ref context, ref renderingData, renderer);
        }
        catch (Exception e)
        {
            Fail(e);
            renderer.GoBackTo(before, context);
            // What it took is still to be given back.
            isConfigureSuccess = true;
        }
    }

    internal void CleanUp(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (!isInitialized || !Supports(renderingData.cameraData.cameraType))
            return;
        try
        {
            OnCleanup(cmd, ref renderingData, renderer);
        }
        catch (Exception e)
        {
            Fail(e);
        }
        foreach (var id in taken)
            cmd.ReleaseTemporary(id);
        taken.Clear();
        isConfigureSuccess = false;
    }

    /// <summary>The pass stays off until it is switched off and on again; the rest of the picture goes on.</summary>
    void Fail(Exception e)
    {
        failed = true;
        isConfigureSuccess = false;
        // The compiler has told of it already.
        if (e is not BrokenShaderException)
            ZDebug.LogError(e, $"The render pass {GetType().Name} failed and is off from now on.");
    }

    protected static DrawingSettings CreateDrawingSettings(ShaderTag shaderPassTag, ref ZRenderingData renderingData, SortFlags sortingFlags) =>
        new(shaderPassTag, new SortingSettings(renderingData.cameraData.camera) { Flags = sortingFlags })
        {
            PerObject = renderingData.perObjectData,
            MainLightIndex = renderingData.lightData.mainLightIndex,
            DynamicBatching = renderingData.supportsDynamicBatching,
            Instancing = !renderingData.cameraData.isPreviewCamera,
        };

    protected static DrawingSettings CreateDrawingSettings(List<ShaderTag> tags, ref ZRenderingData renderingData, SortFlags sortingFlags)
    {
        if (tags.Count == 0)
        {
            ZDebug.LogWarning("ShaderTagId list is invalid. DrawingSettings is created with default pipeline ShaderTagId");
            return CreateDrawingSettings(ShaderTag.Forward, ref renderingData, sortingFlags);
        }
        var settings = CreateDrawingSettings(tags[0], ref renderingData, sortingFlags);
        for (var i = 1; i < tags.Count; i++)
            settings.SetTag(i, tags[i]);
        return settings;
    }
}
