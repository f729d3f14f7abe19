namespace Halvor.Rendering;

/// <summary>Lets many lamps shine at once: tells shaders which of them reach which part of the ground.</summary>
public sealed class MultiLightPass : ZScriptableRendererPassSingleton<MultiLightPass>
{
    const string Keyword = "_MULTI_LIGHTS";

    [SerializeField] float sceneSize_ = 400;
    CullingParameters view;

    public static bool UseGridLow { get => MultiLightManager.Instance.UseGridLow; set => MultiLightManager.Instance.UseGridLow = value; }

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

    public override void Execute(ref RenderContext context, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => ZReflectionCaptureManager.Instance?.MultiLightUpdate(context);

    public override void OnDispose()
    {
        MultiLightManager.Instance.TakeOver(false);
        Shader.DisableKeyword(Keyword);
    }
}
