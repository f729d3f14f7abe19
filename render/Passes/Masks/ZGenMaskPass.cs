/*
 * Blurs the camera's picture into the texture of the request that ZDrawSceneMaskPass lists first,
 * one step in each frame. OnConfigure picks the request if its kind fits this pass, OnSetup takes
 * the buffer between the two blurs, Draw does a step and Execute reports progress. The steps left
 * are in currentFrame_: with 3 steps it goes 3, 2, 1, 0, the callback comes after the first and
 * the request is dropped after the last.
 */
namespace Halvor.Rendering;

/// <summary>Takes the present picture for whoever waits first, and makes it softer from frame to frame.</summary>
public abstract class ZGenMaskPass<T> : ZScriptableRendererPassSingleton<T> where T : ZGenMaskPass<T>
{
    const int MostFrames = 8, CatchUp = 10;

    static readonly int blurOffset = Shader.PropertyId("_BlurOffset"), buffer = Shader.PropertyId("_BufferRT1"), tint = Shader.PropertyId("_TintColor");

    [SerializeField] MaskBlurMode blurMode_ = MaskBlurMode.GaussianBlur;
    [SerializeField] MaskDownScale downScale_ = MaskDownScale._4X4;
    [SerializeField] int frameCount_ = 20;
    [SerializeField] float blurRadius_ = 4;
    [SerializeField] Color tintColor_ = Color.White;
    DrawSceneMaskInfo? served;
    /// <summary>That of the picture in work.</summary>
    SceneMaskData look;
    int currentFrame_;

    public MaskBlurMode BlurModeData { get => blurMode_; set => blurMode_ = value; }
    public MaskDownScale DownScaleData { get => downScale_; set => downScale_ = value; }
    /// <summary>Steps of blurring, one in each frame.</summary>
    public int FrameCount { get => frameCount_; set => frameCount_ = Math.Clamp(value, 1, MostFrames); }
    public float BlurRadius { get => blurRadius_; set => blurRadius_ = Math.Clamp(value, 0.1f, 5); }
    public Color TintColor { get => tintColor_; set => tintColor_ = value; }

    /// <summary>Of the two kinds this one takes the picture without the interface.</summary>
    protected abstract bool HidesUI { get; }

    public override bool OnInitialize() => CheckMaterial("Farshore/UI/SceneMask");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        var waiting = ZUberRenderPass.IsRuntimeActive && ZDrawSceneMaskPass.IsRuntimeActive ? ZDrawSceneMaskPass.Instance!.Current : null;
        if (waiting?.IsHideUI != HidesUI)
            waiting = null;
        // A request that was given back or replaced is noticed here. The same one must not be
        // served again, as that would start its steps anew.
        if (!ReferenceEquals(waiting, served))
            Serve(waiting);
        return served is not null;
    }

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var descriptor = renderingData.cameraData.cameraTargetDescriptor;
        Take(cmd, buffer, descriptor.Smaller((int)look.DownScaleData) with { DepthBits = 0 });
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        RenderTargetId mask = served!.DrawRT;
        var (across, up) = (new Vector4(look.BlurRadius / renderingData.cameraData.pixelWidth, 0), new Vector4(0, look.BlurRadius / renderingData.cameraData.pixelHeight));
        // Only the first step reads the camera's picture; later ones soften what is already in the
        // mask. The blur goes across into the buffer and then up into the mask, because a texture
        // should not be read while it is drawn to.
        Blur(cmd, currentFrame_ == look.FrameCount ? ZScriptableRenderer.currentColorAttachment : mask, new RenderTargetId(buffer), across);
        Blur(cmd, new RenderTargetId(buffer), mask, up);
        currentFrame_--;
        // Others wait.
        if (ZDrawSceneMaskPass.Instance!.CurrentStackCount > 1)
        {
            // The count includes the request being served, hence more than 1. Steps left are made
            // up at once, but 10 at most: of 20 steps the first leaves 19, and 10 of these are
            // drawn. Setting currentFrame_ to 0 then lets Execute finish the request.
            for (var step = Math.Min(currentFrame_, CatchUp); step > 0; step--)
            {
                Blur(cmd, mask, new RenderTargetId(buffer), across);
                Blur(cmd, new RenderTargetId(buffer), mask, up);
            }
            currentFrame_ = 0;
        }
        ZScriptableRenderer.Rebind(cmd);
    }

    public override void Execute(ref RenderContext context, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var masks = ZDrawSceneMaskPass.Instance!;
        // Has to be read before base.Execute, because Draw lowers currentFrame_.
        var takes = currentFrame_ == look.FrameCount;
        base.Execute(ref context, ref renderingData, renderer);
        if (takes)
            masks.DrawSceneMaskCallback();
        if (currentFrame_ > 0)
            return;
        // Unless it was given back at once.
        if (ReferenceEquals(masks.Current, served))
            masks.DrawSceneMaskComplete();
        Serve(null);
    }

    public override void OnDispose() => Serve(null);

    /// <summary>While a picture is made, passes that would change it rest.</summary>
    void Serve(DrawSceneMaskInfo? request)
    {
        // Only a change between none and one moves the count: starting adds 1, ending takes 1
        // away, and swapping requests or ending twice adds 0.
        ZUberRenderPass.CaptureSceneMaskCount += (request is null ? 0 : 1) - (served is null ? 0 : 1);
        (served, currentFrame_) = (request, 0);
        if (request is null)
            return;
        // A request's own look is held to 1 to 8 steps, so one that asks for 0 gets 1 and the
        // division for the tint stays finite.
        look = request.Look is { } own ? own with { FrameCount = Math.Clamp(own.FrameCount, 1, MostFrames), BlurRadius = Math.Clamp(own.BlurRadius, 0.1f, 5) }
            : new(blurMode_, downScale_, frameCount_, blurRadius_, tintColor_);
        currentFrame_ = look.FrameCount;
        material!.SetColor(tint, Color.Lerp(Color.White, look.TintColor, 1f / look.FrameCount));
    }

    /// <summary>
    /// The blur mode's number is the index of the material pass that draws, so the two orders have
    /// to match.
    /// </summary>
    void Blur(CommandList cmd, RenderTargetId source, RenderTargetId target, Vector4 offset)
    {
        cmd.SetGlobalVector(blurOffset, offset);
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, source);
        cmd.SetRenderTarget(target, RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material!, (int)look.BlurModeData);
    }
}
