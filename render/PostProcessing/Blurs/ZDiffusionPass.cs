/*
 * Blurs a copy of the finished picture at half and at quarter size and composes it with the scene.
 * Draw filters the scene into the half-size picture, softens it, shrinks that into the
 * quarter-size one and softens it again. Each softening is a blur across and a blur down with taps
 * from GaussianTaps. Step rebinds the shared source id, so the scene must be bound again before
 * the last pass.
 */
namespace Halvor.Rendering;

/// <summary>Lays a blurred picture of what is bright over the finished one.</summary>
public sealed class ZDiffusionPass : ZScriptableRendererPassSingleton<ZDiffusionPass>
{
    const int Power = 0, Blur = 1, Composite = 2, DownSample = 3;

    static readonly int near = Shader.PropertyId("_DiffusionComposite"), nearAcross = Shader.PropertyId("_DiffusionX1"), wide = Shader.PropertyId("_DiffusionY2"),
        wideAcross = Shader.PropertyId("_DiffusionX2"), result = Shader.PropertyId("_DiffusionResult"), source = Shader.PropertyId("_CurrentTex");

    [SerializeField] float CrossCenterWeight;
    [SerializeField] Color TintColor = Color.White;
    readonly GaussianTaps taps = new();

    internal override bool RedrawsFinished => true;

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/Diffusion");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && cameraData.isDefaultViewport && FetchVolume<ZDiffusionVolume>().IsActive();

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var size = renderingData.cameraData.cameraTargetDescriptor;
        var full = size with { DepthBits = 0, Format = GraphicsFormat.R8G8B8A8_UNorm, Srgb = false };
        // Rounding up keeps a side of one texel from becoming 0.
        var half = full with { Width = (full.Width + 1) / 2, Height = (full.Height + 1) / 2 };
        var quarter = half with { Width = (half.Width + 1) / 2, Height = (half.Height + 1) / 2 };
        Take(cmd, near, half);
        Take(cmd, nearAcross, half);
        Take(cmd, wide, quarter);
        Take(cmd, wideAcross, quarter);
        var scene = ZScriptableRenderer.currentColorAttachment;
        Step(cmd, scene, near, Power);
        // The integer division comes first and makes the size even: 1921 becomes 1920. Soften thus
        // gets about twice the size of the texture it works on, here and for the quarter-size
        // picture below.
        Soften(cmd, near, nearAcross, size.Width / 2 * 2, size.Height / 2 * 2);
        Step(cmd, new RenderTargetId(near), wide, DownSample);
        Soften(cmd, wide, wideAcross, size.Width / 2, size.Height / 2);
        cmd.SetGlobalTexture(source, scene);
        BindFinished(cmd, result, size.Format, renderingData.cameraData, renderer);
        ZRenderingUtils.Cover(cmd, material!, Composite);
    }

    void Soften(CommandList cmd, int picture, int between, float width, float height)
    {
        var volume = FetchVolume<ZDiffusionVolume>();
        // At a width of 1920 and 0.95 percent the radius is 9.12 taps, and at 960 it is 4.56, so
        // both pictures are blurred by the same share of the width. A negative centre weight
        // counts as 0.
        taps.Spread(MathF.Truncate(width) * volume.KernelSizePercent.Value * 0.01f * 0.5f, MathF.Max(CrossCenterWeight, 0), volume.FilterSize.Value);
        // At scale 1 a step is 1 / width, which is half a texel of the texture, as width is twice
        // its size.
        taps.Set(cmd, new Vector2(volume.Scale.Value / width, 0), Color.White);
        Step(cmd, new RenderTargetId(picture), between, Blur);
        // The tint goes into the second blur only, so one softening applies it once.
        taps.Set(cmd, new Vector2(0, volume.Scale.Value / height), TintColor);
        Step(cmd, new RenderTargetId(between), picture, Blur);
    }

    void Step(CommandList cmd, RenderTargetId from, int to, int pass)
    {
        cmd.SetGlobalTexture(source, from);
        cmd.SetRenderTarget(new RenderTargetId(to), RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material!, pass);
    }
}
