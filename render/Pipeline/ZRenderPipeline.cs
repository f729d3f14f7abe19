using Orvex.Utility.Quality;

namespace Halvor.Rendering;

/// <summary>Draws the cameras of a frame, one after the other, through the renderer's lists of passes.</summary>
public sealed partial class ZRenderPipeline : RenderPipeline
{
    /// <summary>Cameras beyond so many are not drawn.</summary>
    const int MostCameras = 8;

    static readonly ZRenderingData[] s_RenderingDatas = new ZRenderingData[MostCameras];
    static int s_RenderedCount;

    readonly List<Camera> drawn = [];
    readonly List<RenderTexture?> begun = [];
    bool tooManyReported;

    /// <summary>The settings in force.</summary>
    public static ZRenderPipelineAsset? asset => RenderPipelineAsset.Current as ZRenderPipelineAsset;

    public ZRenderPipeline()
    {
        Shader.PipelineTags = "StandardPipeline,LightweightPipeline";
        ZRenderingUtils.ClearSystemInfoCache();
    }

    public static bool IsGameCamera(Camera camera)
    {
        ArgumentNullException.ThrowIfNull(camera);
        return camera.Kind == CameraKind.Game;
    }

    /// <summary>The first camera of a kind that was drawn in this frame so far.</summary>
    public static Camera? GetRenderedCamera(CameraKind cameraType, ZCameraRenderType renderType)
    {
        foreach (ref readonly var data in s_RenderingDatas.AsSpan(0, s_RenderedCount))
            if (data.cameraData.cameraType == cameraType && data.cameraData.renderType == renderType)
                return data.cameraData.camera;
        return null;
    }

    protected override void Render(RenderContext c, Camera[] cameras) => Render(c, new List<Camera>(cameras));

    protected override void Render(RenderContext c, List<Camera> cameras)
    {
        RenderEvents.RaiseBeginContext(c, cameras);
        RenderQuality.LinearLightIntensity = true;
        RenderQuality.ShaderBatching = asset?.useSRPBatcher ?? true;
        QualityGradeSetting.FollowScreen();
        SetupPerFrameShaderConstants();
        ZScriptableRenderer.AdvanceTime();
        Choose(cameras);
        begun.Clear();
        // Nobody may see what an earlier frame has left, also where no camera draws.
        Clear(c, RenderTargetId.CameraTarget, ClearFlag.All, Color.Black);
        try
        {
            for (var i = 0; i < drawn.Count; i++)
            {
                RenderEvents.RaiseBeginCamera(c, drawn[i]);
                RenderSingleCamera(c, drawn[i], !begun.Contains(drawn[i].Target), NextDrawsElsewhere(i));
                RenderEvents.RaiseEndCamera(c, drawn[i]);
            }
        }
        finally
        {
            FinishRendering(c);
        }
        c.Submit();
        RenderEvents.RaiseEndContext(c, cameras);
    }

    /// <summary>Those that can be drawn, by rising depth; equal ones keep their order.</summary>
    void Choose(List<Camera> cameras)
    {
        drawn.Clear();
        foreach (var camera in cameras)
        {
            var at = drawn.Count;
            while (at > 0 && drawn[at - 1].Depth > camera.Depth)
                at--;
            drawn.Insert(at, camera);
        }
        if (drawn.Count <= MostCameras)
            return;
        if (!tooManyReported)
            ZDebug.LogError($"render too many cameras, count={drawn.Count}");
        tooManyReported = true;
        drawn.RemoveRange(MostCameras, drawn.Count - MostCameras);
    }

    /// <summary>The next camera draws on from where this one ends, unless it has another target.</summary>
    bool NextDrawsElsewhere(int i) => i + 1 == drawn.Count || !ReferenceEquals(drawn[i + 1].Target, drawn[i].Target);

    /// <param name="clearTarget">The camera is the first that draws into its target.</param>
    /// <param name="finalBlit">The picture has to arrive there now.</param>
    void RenderSingleCamera(RenderContext context, Camera camera, bool clearTarget, bool finalBlit)
    {
        InitializeCameraData(camera, out var cameraData);
        if (cameraData.cameraType == CameraKind.SceneView || cameraData is { cameraType: CameraKind.Game, renderType: ZCameraRenderType.Base })
            Volumes.Update(camera.Transform, -1);
        if (cameraData.renderer is not { } renderer || !camera.TryGetCullingParameters(out var parameters))
            return;
        ZScriptableRenderer.current = renderer;
        renderer.context = context;
        context.SetupCamera(camera);
        if (clearTarget)
        {
            begun.Add(camera.Target);
            Clear(context, camera.Target is { } target ? target : RenderTargetId.CameraTarget, ClearFlag.All, camera.Background.Linear);
            renderer.Clear();
        }
        else
            renderer.DrawOn(camera);
        renderer.BeforeCulling(ref parameters, ref cameraData);
        var seen = context.Cull(ref parameters);
        ref var data = ref s_RenderingDatas[s_RenderedCount++];
        InitializeRenderingData(asset!, cameraData, seen, out data);
        renderer.Execute(context, ref data);
        if (finalBlit)
            renderer.FinalBlit(context, ref data);
        renderer.context = null;
        ZScriptableRenderer.current = null;
    }

    /// <summary>Lets all passes of the frame clean up, in the order in which the cameras were drawn.</summary>
    static void FinishRendering(RenderContext context)
    {
        try
        {
            for (var i = 0; i < s_RenderedCount; i++)
                s_RenderingDatas[i].cameraData.renderer.FinishRendering(context, ref s_RenderingDatas[i]);
        }
        finally
        {
            Array.Clear(s_RenderingDatas, 0, s_RenderedCount);
            s_RenderedCount = 0;
            ZScriptableRenderer.current = null;
        }
    }

    static void Clear(RenderContext context, RenderTargetId target, ClearFlag what, Color color)
    {
        var list = CommandList.Get();
        list.SetRenderTarget(target);
        list.Clear(what, color);
        context.Execute(list);
        CommandList.Return(list);
    }
}
