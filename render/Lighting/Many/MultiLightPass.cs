namespace Halvor.Rendering;

/// <summary>Lets many lamps shine at once: tells shaders which of them reach which part of the ground, or of the view.</summary>
public sealed class MultiLightPass : ZScriptableRendererPassSingleton<MultiLightPass>
{
    const string Keyword = "_MULTI_LIGHTS";
    /// <summary>Threads of a group along each side of the view, and lamps whose numbers a texel holds.</summary>
    const int Group = 8, LampsInTexel = 4;

    static readonly int result = Shader.PropertyId("_ClusterLightCullingResult"), readOnly = Shader.PropertyId("_ClusterLightCullingReadOnly"), useClusters = Shader.PropertyId("g_UseClusterLight"),
        toView = Shader.PropertyId("_CameraVp"), fromView = Shader.PropertyId("_CameraVpInv"), nearFar = Shader.PropertyId("_CameraNearFar"), crossInfo = Shader.PropertyId("_MultiLightCrossInfo"),
        clusterInfo = Shader.PropertyId("_ClusterLightInfo"), clusterInfo2 = Shader.PropertyId("_ClusterLightInfo2"), mirrors = Shader.PropertyId("_UseRealTimeReflectProbe"), binningInfo = Shader.PropertyId("_ZBinningInfo");

    [SerializeField] ComputeShader? clusterLightCullingCs_;
    [SerializeField] bool useClusterLightCulling_;
    [SerializeField] bool useGridLow_;
    /// <summary>To measure what the search costs: shaders don't use what it finds.</summary>
    [SerializeField] bool clusterLightOnlyRunCompute_;
    /// <summary>Parts along each side of the view; steps into the distance, and the metres of the shortest; lamps of a part.</summary>
    [SerializeField] int tileCount_ = 32, maxZBinningCount_ = 64;
    [SerializeField] float minZBinningDistance_ = 4;
    [SerializeField] int maxLightInEachTile_ = 16;
    /// <summary>Parts also list the places whose surroundings are mirrored there.</summary>
    [SerializeField] bool enableReflectionCapture;
    [SerializeField] float sceneSize_ = 400;
    /// <summary>Metres over which lamps fade at the rim of the ground that they shine on.</summary>
    [SerializeField] float crossRange = 80;
    public float crossOffset = 40, multiLightExtDis = 1024;
    CullingParameters view;

    bool ListsMirrors => useClusterLightCulling_ && enableReflectionCapture && ZReflectionCaptureManager.Instance is { Captures.Count: > 0 };

    public static bool UseGridLow
    {
        get => MultiLightManager.Instance.UseGridLow;
        set
        {
            MultiLightManager.Instance.UseGridLow = value;
            Instance?.useGridLow_ = value;
        }
    }

    /// <summary>The graphics device finds up to 16 lamps for each part of the view, in place of four for each part of the ground.</summary>
    public static bool UseClusterLightCulling
    {
        get => Instance is { useClusterLightCulling_: true };
        set
        {
            if (Instance is not { } pass || pass.useClusterLightCulling_ == value)
                return;
            pass.useClusterLightCulling_ = value;
            // The ground's list is as old as its last use.
            MultiLightManager.Instance.SetNeedRefresh();
        }
    }

    public override bool OnInitialize()
    {
        if (clusterLightCullingCs_ is null)
        {
            ZDebug.LogError("clusterLightCullingCs_ is null");
            return false;
        }
        (tileCount_, maxZBinningCount_, maxLightInEachTile_) = (ClosestPowerOfTwo(tileCount_), ClosestPowerOfTwo(maxZBinningCount_), ClosestPowerOfTwo(maxLightInEachTile_));
        MultiLightManager.Instance.SceneSize = sceneSize_;
        MultiLightManager.Instance.UseGridLow |= useGridLow_;
        MultiLightManager.Instance.Init();
        Shader.EnableKeyword(Keyword);
        return true;
    }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        view = cullingParameters;
        return !renderer.IsFullScreenUI;
    }

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var (lamps, camera) = (MultiLightManager.Instance, renderingData.cameraData.camera);
        cmd.SetGlobalInt(useClusters, useClusterLightCulling_ && !clusterLightOnlyRunCompute_ ? 1 : 0);
        cmd.SetGlobalInt(mirrors, ListsMirrors ? 1 : 0);
        if (useClusterLightCulling_)
            lamps.UpdateClusterLight(cmd, camera, view);
        else
            lamps.UpdateDynamicLight(cmd, camera, view);
        lamps.UpdateStaticLight(cmd, camera);
        cmd.SetGlobalVector(crossInfo, new Vector4(sceneSize_, crossRange));
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        ZReflectionCaptureManager.Instance?.MultiLightUpdate(cmd);
        if (useClusterLightCulling_)
            Culling(cmd, clusterLightCullingCs_!, renderingData.cameraData);
    }

    void Culling(CommandList cmd, ComputeShader cs, in ZCameraData camera)
    {
        float near = camera.camera.Near, depth = MultiLightManager.Instance.MaxLightZDistance - near;
        var (step, side) = StepsOf(depth, minZBinningDistance_, maxZBinningCount_);
        int texels = SideOf(maxLightInEachTile_), across = ListsMirrors ? SideOf(maxLightInEachTile_ + LampsInTexel) : texels;
        Take(cmd, result, new RenderTextureDescriptor { Width = across * side * tileCount_, Height = texels * side * tileCount_, Format = GraphicsFormat.R8G8B8A8_UNorm, RandomWrite = true, Samples = 1 }, FilterMode.Point);

        var seen = camera.GetGPUProjectionMatrix() * camera.GetViewMatrix();
        Vector4 parts = new(texels, 1f / tileCount_, tileCount_, 1f / texels), steps = new(step, side, near, 1f / side);
        cmd.SetComputeMatrix(cs, fromView, seen.Inverse);
        cmd.SetComputeVector(cs, nearFar, new(near, camera.camera.Far));
        cmd.SetComputeVector(cs, clusterInfo, parts);
        cmd.SetComputeVector(cs, binningInfo, steps);
        cmd.SetGlobalFloat(clusterInfo2, across);
        cmd.SetComputeTexture(cs, 0, result, new RenderTargetId(result));
        cmd.Dispatch(cs, 0, tileCount_ / Group, tileCount_ / Group, side * side);
        cmd.SetGlobalMatrix(toView, seen);
        cmd.SetGlobalVector(clusterInfo, parts);
        cmd.SetGlobalVector(binningInfo, steps);
        cmd.SetGlobalTexture(readOnly, new RenderTargetId(result));
    }

    /// <summary>How deep a step is, and how many lie along one side of the square in which all are kept.</summary>
    internal static (float Step, int Side) StepsOf(float depth, float shortest, int most)
    {
        var step = MathF.Max(shortest, depth / most);
        return (step, (int)MathF.Ceiling(MathF.Sqrt(MathF.Ceiling(depth / step))));
    }

    /// <summary>Texels along a side of the square that holds the numbers.</summary>
    static int SideOf(int numbers) => (int)MathF.Ceiling(MathF.Sqrt((float)numbers / LampsInTexel));

    static int ClosestPowerOfTwo(int number) => 1 << (int)MathF.Round(MathF.Log2(number));

    public override void OnDispose()
    {
        MultiLightManager.Instance.UnInit();
        Shader.DisableKeyword(Keyword);
    }
}
