namespace Halvor.Rendering;

public sealed partial class ZScriptableRenderer
{
    // Lists of several colours are kept by who binds them; one colour has a place of its own, so that nothing is allocated.
    static readonly RenderTargetId[] s_ActiveColorAttachment = [default];
    static RenderTargetId[]? s_ActiveColorAttachments;
    static RenderTargetId s_ActiveDepthAttachment;

    /// <summary>The first colour that is bound.</summary>
    public static RenderTargetId currentColorAttachment => s_ActiveColorAttachment[0];
    public static RenderTargetId[] currentColorAttachments => s_ActiveColorAttachments ?? s_ActiveColorAttachment;
    public static RenderTargetId currentDepthAttachment => s_ActiveDepthAttachment;

    /// <summary>Where the camera's picture is at present. Passes that draw it anew move it.</summary>
    public RenderTargetId cameraColorTarget { get; private set; } = RenderTargetId.CameraTarget;
    public RenderTargetId cameraDepthTarget { get; private set; } = RenderTargetId.CameraTarget;
    public RenderTargetId cameraNormalTarget { get; private set; }

    public void SetCameraRenderTargetColor(RenderTargetId id) => cameraColorTarget = id;
    public void SetCameraRenderTargetDepth(RenderTargetId id) => cameraDepthTarget = id;
    public void SetCameraRenderTargetNormal(RenderTargetId id) => cameraNormalTarget = id;
    public void SetCameraRenderTarget(RenderTargetId color, RenderTargetId depth) => (cameraColorTarget, cameraDepthTarget) = (color, depth);

    /// <summary>What is bound, and where the picture is.</summary>
    internal readonly record struct Bound(RenderTargetId Color, RenderTargetId[]? Colors, RenderTargetId Depth, RenderTargetId CameraColor, RenderTargetId CameraDepth);

    internal Bound Present => new(s_ActiveColorAttachment[0], s_ActiveColorAttachments, s_ActiveDepthAttachment, cameraColorTarget, cameraDepthTarget);

    /// <summary>After a pass broke off: the picture is where it was before.</summary>
    internal void GoBackTo(in Bound before, RenderContext context)
    {
        SetCameraRenderTarget(before.CameraColor, before.CameraDepth);
        var list = CommandList.Get();
        if (before.Colors is { } colors)
            SetMultiActiveRenderTarget(list, colors, before.Depth);
        else
            SetActiveRenderTarget(list, before.Color, before.Depth);
        context.Execute(list);
        CommandList.Return(list);
    }

    /// <summary>What follows is drawn into the camera's picture.</summary>
    public void BindCamera(CommandList cmd) => SetActiveRenderTarget(cmd, cameraColorTarget, cameraDepthTarget);

    /// <summary>After commands that drew elsewhere: what follows is drawn where the picture was before them.</summary>
    public static void Rebind(CommandList cmd)
    {
        if (s_ActiveColorAttachments is { } colors)
            SetMultiActiveRenderTarget(cmd, colors, currentDepthAttachment);
        else
            SetActiveRenderTarget(cmd, currentColorAttachment, currentDepthAttachment);
    }

    /// <summary>Draws the present picture anew into a temporary texture, which holds it from then on.</summary>
    public static void Redraw(CommandList cmd, int into, Material material, int pass)
    {
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, currentColorAttachment);
        SetActiveRenderTarget(cmd, new RenderTargetId(into), RenderTargetId.None, ClearFlag.All, ClearFlag.Depth);
        ZRenderingUtils.Cover(cmd, material, pass);
    }

    /// <summary>Whether a pass that runs after this one makes another picture of the finished one.</summary>
    internal bool IsRedrawnAfter(ZScriptableRendererPass pass, in ZCameraData camera)
    {
        var queue = QueueOf(camera);
        for (var i = queue.Count - 1; i >= 0 && !ReferenceEquals(queue[i], pass); i--)
            if (queue[i] is { isConfigureSuccess: true, RedrawsFinished: true })
                return true;
        return false;
    }

    /// <summary>A camera begins on its own target.</summary>
    internal void Clear()
    {
        SetCameraRenderTarget(RenderTargetId.CameraTarget, RenderTargetId.CameraTarget);
        SetActiveAttachments(RenderTargetId.CameraTarget, RenderTargetId.CameraTarget);
    }

    /// <summary>A further camera of a target draws over the picture where it is.</summary>
    internal void DrawOn(Camera camera)
    {
        var list = CommandList.Get();
        Rebind(list);
        if (currentColorAttachment == RenderTargetId.CameraTarget)
            list.SetViewport(camera.PixelRect);
        Graphics.Execute(list);
        CommandList.Return(list);
    }

    /// <summary>Draws the source over the target, where it is the current picture from then on if wished.</summary>
    public void Blit(CommandList cmd, RenderTargetId source, RenderTargetId target, bool setActiveRenderTarget, Material? material = null, int passIndex = 0,
        ClearFlag loadFlag = 0, ClearFlag storeFlag = 0)
    {
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, source);
        if (setActiveRenderTarget)
            SetActiveRenderTarget(cmd, target, loadFlag, storeFlag);
        else
            cmd.SetRenderTarget(target, LoadOf(loadFlag, ClearFlag.Color), StoreOf(storeFlag, ClearFlag.Color), target, LoadOf(loadFlag, ClearFlag.Depth), StoreOf(storeFlag, ClearFlag.Depth));
        cmd.Blit(source, RenderTargetId.CurrentActive, material ?? m_BlitMaterial, passIndex);
    }

    /// <param name="loadFlag">What of the old content nobody needs.</param>
    /// <param name="storeFlag">What of the new content nobody will need.</param>
    public static void SetActiveRenderTarget(CommandList cmd, RenderTargetId color, ClearFlag loadFlag = 0, ClearFlag storeFlag = 0) =>
        SetActiveRenderTarget(cmd, color, color, loadFlag, storeFlag);

    public static void SetActiveRenderTarget(CommandList cmd, RenderTargetId color, RenderTargetId depth, ClearFlag loadFlag = 0, ClearFlag storeFlag = 0)
    {
        SetActiveAttachments(color, depth);
        cmd.SetRenderTarget(color, LoadOf(loadFlag, ClearFlag.Color), StoreOf(storeFlag, ClearFlag.Color), depth, LoadOf(loadFlag, ClearFlag.Depth), StoreOf(storeFlag, ClearFlag.Depth));
    }

    public static void SetMultiActiveRenderTarget(CommandList cmd, RenderTargetId[] colors, RenderTargetId depth)
    {
        SetMultiActiveAttachments(colors, depth);
        cmd.SetRenderTargets(colors, depth == RenderTargetId.None ? colors[0] : depth);
    }

    public static void SetActiveAttachments(RenderTargetId color, RenderTargetId depth)
    {
        SetActiveColorAttachment(color);
        s_ActiveDepthAttachment = depth;
    }

    public static void SetMultiActiveAttachments(RenderTargetId[] colors, RenderTargetId depth) =>
        (s_ActiveColorAttachment[0], s_ActiveColorAttachments, s_ActiveDepthAttachment) = (colors[0], colors, depth);

    public static void SetActiveColorAttachment(RenderTargetId color) => (s_ActiveColorAttachment[0], s_ActiveColorAttachments) = (color, null);
    public static void SetActiveDepthAttachment(RenderTargetId depth) => s_ActiveDepthAttachment = depth;

    static LoadAction LoadOf(ClearFlag unneeded, ClearFlag part) => (unneeded & part) != 0 ? LoadAction.DontCare : LoadAction.Load;
    static StoreAction StoreOf(ClearFlag unneeded, ClearFlag part) => (unneeded & part) != 0 ? StoreAction.DontCare : StoreAction.Store;
}
