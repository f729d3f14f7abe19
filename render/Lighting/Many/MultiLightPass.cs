namespace Halvor.Rendering;

/// <summary>Lets many lamps shine at once: tells shaders which of them reach which part of the ground.</summary>
public sealed class MultiLightPass : ZScriptableRendererPassSingleton<MultiLightPass>
{
    const string Keyword = "_MULTI_LIGHTS";

    /// <summary>Parts of the view along a side, steps into the distance, and threads of a group.</summary>
    const int Tiles = 16, Steps = 16, Group = 8;
    const int TexelsOfPart = 4;

    static readonly int result = Shader.PropertyId("_ClusterLightCullingResult"), readOnly = Shader.PropertyId("_ClusterLightCullingReadOnly"), useClusters = Shader.PropertyId("g_UseClusterLight"),
        toView = Shader.PropertyId("_CameraVp"), fromView = Shader.PropertyId("_CameraVpInv"), nearFar = Shader.PropertyId("_CameraNearFar");

    [SerializeField] float sceneSize_ = 400;
    [SerializeField] ComputeShader? clusterLightCullingCs_;
    RenderTexture? clusters;
    CullingParameters view;

    public static bool UseGridLow { get => MultiLightManager.Instance.UseGridLow; set => MultiLightManager.Instance.UseGridLow = value; }

    /// <summary>The graphics device finds up to 16 lamps for each part of the view, in place of four for each part of the ground.</summary>
    public static bool UseClusterLightCulling { get; set; }

    public override bool OnInitialize()
    {
        MultiLightManager.Instance.SceneSize = sceneSize_;
        MultiLightManager.Instance.TakeOver(true);
        Shader.EnableKeyword(Keyword);
        return true;
    }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        view = cullingParameters;
        return !renderer.IsFullScreenUI;
    }

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) =>
        MultiLightManager.Instance.Update(cmd, renderingData.cameraData.camera, view);

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var usesClusters = UseClusterLightCulling && clusterLightCullingCs_ is not null && !renderingData.cameraData.camera.Orthographic;
        cmd.SetGlobalInt(useClusters, usesClusters ? 1 : 0);
        if (usesClusters)
            Cull(cmd, clusterLightCullingCs_!, renderingData.cameraData);
        ZReflectionCaptureManager.Instance?.MultiLightUpdate(cmd);
    }

    void Cull(CommandList cmd, ComputeShader cs, in ZCameraData camera)
    {
        clusters ??= new(new() { Width = Tiles * TexelsOfPart, Height = Tiles * Steps, Format = GraphicsFormat.R8G8B8A8_UNorm, RandomWrite = true }) { Name = "lamps of the view", Filter = FilterMode.Point };
        var view = camera.GetGPUProjectionMatrix() * camera.GetViewMatrix();
        cmd.SetGlobalMatrix(toView, view);
        cmd.SetComputeMatrix(cs, fromView, view.Inverse);
        cmd.SetComputeVector(cs, nearFar, new(camera.camera.Near, camera.camera.Far));
        cmd.SetComputeTexture(cs, 0, result, clusters);
        cmd.Dispatch(cs, 0, Tiles / Group, Tiles * Steps / Group, 1);
        cmd.SetGlobalTexture(readOnly, clusters);
    }

    public override void OnDispose()
    {
        MultiLightManager.Instance.TakeOver(false);
        Shader.DisableKeyword(Keyword);
        clusters?.Release();
        clusters = null;
    }
}
