/*
 * Renders a small texture with the tint of the edges and switches on the uber keyword that goes
 * with it. OnSetup raises curValue_ while the sun is seen and lowers it while it is hidden, then
 * takes the texture and has UpdateValues publish colours and angles for Draw. Without a main
 * light, or with hardly any tint and no red in the rim, it clears isConfigureSuccess instead,
 * which OnCleanup reads. curValue_ lives on between frames, so a fade resumes where it stood.
 */
namespace Halvor.Rendering;

/// <summary>Tints the upper and the lower edge of the picture by where the sun is, as long as it is seen, and paints the sides.</summary>
public sealed class ZVignetteRenderPass : ZScriptableRendererPassSingleton<ZVignetteRenderPass>
{
    const int Smaller = 8;
    /// <summary>
    /// ShortestFade keeps OnSetup from dividing by zero when crossTime is 0.
    /// </summary>
    const float SunReach = 200, ShortestFade = 1e-6f;

    static readonly int vignetteTex_ = Shader.PropertyId(UberConstants.vignetteTex), params0 = Shader.PropertyId("_A2GParams0"), params1 = Shader.PropertyId("_A2GParams1"),
        params2 = Shader.PropertyId("_A2GParams2"), params3 = Shader.PropertyId("_A2GParams3"), rimColor = Shader.PropertyId("_ScreenRimColor"), topWeight = Shader.PropertyId("_TopMultiWeight"),
        topColor = Shader.PropertyId("_TopColor"), bottomColor = Shader.PropertyId("_BottomColor"), parameters = Shader.PropertyId("_VignetteParams");

    /// <summary>What hides the sun beside ground and houses.</summary>
    [SerializeField] LayerMask castMask_;
    /// <summary>How far the tint has come in.</summary>
    float curValue_;

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/Vignette");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && ZUberRenderPass.IsRuntimeActive && FetchVolume<ZVignetteVolume>().IsActive();

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var volume = FetchVolume<ZVignetteVolume>();
        var camera = renderingData.cameraData.camera.Transform;
        // Returns before curValue_ is touched, so the fade pauses while there is no main light.
        if (renderingData.lightData.MainLight is not { } sun)
        {
            isConfigureSuccess = false;
            return;
        }
        var fade = MathF.Max(volume.crossTime.Value, ShortestFade);
        // However long there was no picture, it comes in only once.
        var step = MathF.Min(ZScriptableRenderer.PictureTime, MathF.Max(fade, Time.DeltaTime)) / fade;
        // With a crossTime of 0.3 and a picture time of 0.03 the step is 0.1, and ten pictures
        // bring the tint from 0 to 1.
        curValue_ = Mathf.Clamp01(curValue_ + (SunView.IsHidden(camera.Position, sun.Forward, SunReach, castMask_) ? -step : step));
        // A tint smaller than one step is not worth drawing unless the rim has some red: with a
        // step of 0.1, 0.05 is skipped and 0.3 is drawn.
        if (curValue_ - step < 0 && volume.screenRimColor.Value.R == 0)
        {
            isConfigureSuccess = false;
            return;
        }
        var size = renderingData.cameraData.cameraTargetDescriptor;
        Take(cmd, vignetteTex_, size.Smaller(Smaller) with { DepthBits = 0, Format = GraphicsFormat.R16G16B16A16_SFloat });
        cmd.SetKeyword(UberConstants.vignetteUberKeywords, true);
        // The cast matters, as whole numbers would turn 1920 by 1080 into an aspect of 1.
        UpdateValues(cmd, volume, camera, sun.Forward, (float)size.Width / size.Height);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        cmd.SetRenderTarget(new RenderTargetId(vignetteTex_), RenderTargetId.None);
        ZRenderingUtils.Cover(cmd, material!, 0);
        ZScriptableRenderer.Rebind(cmd);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // After an early return of OnSetup this pass has not set the keyword, so it leaves it
        // alone.
        if (isConfigureSuccess)
            cmd.SetKeyword(UberConstants.vignetteUberKeywords, false);
    }

    void UpdateValues(CommandList cmd, ZVignetteVolume v, Transform camera, Vector3 sun, float aspect)
    {
        var ahead = camera.Forward;
        // 0 looking along with the light, 1 against it; the sign tells the side.
        var turn = SignedTurn(new Vector2(sun.X, sun.Z), new Vector2(ahead.X, ahead.Z));
        var time = MathF.Abs(turn);
        var curve = v.rotateCurve.Value;
        // An empty curve has nothing to evaluate, so the share of the turn is used as it is.
        var amount = curve.Length > 0 ? curve.Evaluate(time) : time;
        // Straight against the light the sign flips with the slightest turn; 0 there avoids a jump
        // between 1 and -1.
        var rotation = Mathf.Approximately(amount, 1) ? 0 : turn > 0 ? amount : -amount;
        // The pitch is 0 looking straight down, 0.5 level and 1 straight up.
        var (pitch, clear) = (Mathf.Clamp01(ahead.Y * 0.5f + 0.5f), 1 - v.centerRange.Value);
        cmd.SetGlobalVector(parameters, new Vector4(curValue_, v.bottomMultiToScreenBlend.Value));
        cmd.SetGlobalColor(topColor, Color.Lerp(v.topFrontColor.Value, v.topBackColor.Value, time));
        cmd.SetGlobalColor(bottomColor, Color.Lerp(v.bottomFrontColor.Value, v.bottomBackColor.Value, time));
        cmd.SetGlobalColor(rimColor, v.screenRimColor.Value);
        cmd.SetGlobalFloat(topWeight, v.topScreenBlendToMulti.Value);
        cmd.SetGlobalVector(params0, new Vector4(rotation * v.rotateRange.Value, time, curValue_, aspect));
        // The last number is 1 for a level or lowered camera and falls as it looks up: with clear
        // 0.6 and centerSmooth 0.1, ahead.Y stops counting at 0.5, which gives -0.4 * 0.5 + 1 =
        // 0.8. The inner Max keeps the upper bound from going below 0, where Math.Clamp would
        // throw.
        cmd.SetGlobalVector(params1, new Vector4(Between(v.topRange.Value, pitch), Between(v.bottomRange.Value, 1 - pitch), clear,
            (clear - 1) * Mathf.Clamp01(Math.Clamp(ahead.Y, 0, MathF.Max(clear - v.centerSmooth.Value, 0))) + 1));
        cmd.SetGlobalVector(params2, new Vector4(v.topWrap.Value, v.bottomWrap.Value, v.topCrossParam.Value, v.bottomCrossParam.Value));
        cmd.SetGlobalVector(params3, new Vector4(v.topRotateSensitivity.Value, v.bottomRotateSensitivity.Value, v.leftScreenRimRange.Value, v.rightScreenRimRange.Value));

        static float Between(Vector2 range, float share) => range.X + share * (range.Y - range.X);
    }

    /// <summary>The angle from one direction to another as a share of half a turn.</summary>
    internal static float SignedTurn(Vector2 from, Vector2 to)
    {
        // A direction without horizontal length, as of a camera looking straight up, has no angle;
        // 0 also avoids a division by zero.
        var lengths = from.Length * to.Length;
        if (lengths < 1e-10f)
            return 0;
        // Rounding can push the cosine slightly past 1, for which Acos gives NaN, hence the clamp.
        var angle = MathF.Acos(Math.Clamp((from.X * to.X + from.Y * to.Y) / lengths, -1, 1)) / MathF.PI;
        // The cross product gives the side: from (1, 0) to (0, 1) is 0.5, to (0, -1) is -0.5.
        return from.X * to.Y - from.Y * to.X >= 0 ? angle : -angle;
    }
}
