/*
 * Tests the upscaler in two ways. The first tests render a village with the upscaling and motion
 * passes switched on or off by Switch, and compare pixels read back from the frame. The others
 * skip the pipeline: Begin paints a small picture of two colours, creates an Fsr3Context and
 * returns it with a filled description, which the test alters and dispatches. Begin also stores
 * its target in the static output field, so it has to run before that picture is read.
 */
using Engine.Tests;
using Engine.Tests.Content;
using FidelityFX;
using Halvor.Rendering;
using Landscapes;
using VeltEngine;
using static FidelityFX.Fsr3;

namespace Lens.Tests;

/// <summary>Small pictures that become large ones.</summary>
public class UpscaleTests
{
    const string Wide = "FFX_FSR3UPSCALER_OPTION_REPROJECT_USE_LANCZOS_TYPE";

    /// <summary>
    /// Outer is 1.5 times inner on both axes; the thread group and jitter counts expected below
    /// follow from that.
    /// </summary>
    static readonly Vector2Int inner = new(96, 64), outer = new(144, 96);
    static readonly Color left = new(0.5f, 0.25f, 0.125f), right = new(0.125f, 0.25f, 0.75f);

    static readonly Type ground = typeof(Orvex.ZGame.ZTerrainData);

    /// <summary>
    /// typeof does not give null; reading the field here makes the runtime resolve ZTerrainData
    /// before a test body runs.
    /// </summary>
    public UpscaleTests() => Assert.NotNull(ground);

    /// <summary>Roofs and windows while the camera turns.</summary>
    [Fact]
    public void A_picture_made_of_many_comes_near_to_a_large_one() => GpuThread.Run(() =>
    {
        using var village = new Village(1);
        var (large, stretched, gathered) = (Take(1, false), Take(0.5f, false), Take(0.5f, true));
        // Half the resolution with the upscaler may keep at most three quarters of the error that
        // plain stretching leaves against the full picture.
        Assert.InRange(Distance(gathered, large), 0, 0.75 * Distance(stretched, large));
        Assert.Empty(village.Log);

        Color32[] Take(float scale, bool gathers)
        {
            ZRenderPipeline.asset!.renderScale = scale;
            Switch(gathers);
            // Look comes before the turning, so the three pictures are taken after the same path:
            // 20 turns of 0.1 degrees, 2 degrees together.
            village.Look(331, 590, 55, 460, 588, 51.5f);
            village.ShowAt(12.5f);
            for (var frame = 0; frame < 20; frame++)
            {
                village.Eye.Transform.Rotation = Quaternion.Euler(0, 0.1f, 0) * village.Eye.Transform.Rotation;
                EngineHost.Step(0.001f);
            }
            return Village.Pixels();
        }

        // Mean squared difference in green. Bytes become int before the subtraction, so a darker
        // pixel does not wrap round.
        static double Distance(Color32[] a, Color32[] b) => a.Zip(b).Average(pair => Math.Pow(pair.First.G - pair.Second.G, 2));
    }, 640, 360);

    /// <summary>The camera looks from another point in each frame, and nobody sees it: at once, and after the upscaler was made anew, as for another window.</summary>
    [Theory]
    [InlineData(0.667f)]
    [InlineData(1)]
    public void A_still_picture_stays_calm(float scale) => GpuThread.Run(() =>
    {
        using var village = new Village(scale);
        village.ShowAt(12.5f);
        for (var time = 0; time < 2; time++)
        {
            // A frame without the passes lies between the two rounds, so the second starts the
            // upscaler afresh instead of going on with a settled picture.
            Switch(false);
            EngineHost.Step(0.001f);
            Switch(true);
            // Twenty frames let the picture settle before two neighbouring frames are compared.
            for (var frame = 0; frame < 20; frame++)
                EngineHost.Step(0.001f);
            var before = Village.Pixels();
            EngineHost.Step(0.001f);
            // The mean change of green between the two frames may be 0.7 of a step out of 255.
            Assert.InRange(before.Zip(Village.Pixels()).Average(pair => Math.Abs(pair.First.G - pair.Second.G)), 0, 0.7);
        }
        Assert.Empty(village.Log);
    }, 640, 360);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Of_plants_one_knows_less_well_how_they_move(bool deferred) => GpuThread.Run(() =>
    {
        using var village = new Village(1);
        Village.Light(deferred);
        Switch(true);
        village.ShowAt(12.5f);
        Dictionary<byte, int> found = [];
        // Subscribed for one step, because the buffer is read at the end of a camera's rendering,
        // within the frame.
        RenderEvents.EndCamera += Read;
        EngineHost.Step(0.001f);
        RenderEvents.EndCamera -= Read;
        // Red holds two values and no third. An empty result fails here as well, so the check of
        // the counts below cannot pass for want of entries.
        Assert.Equal("230 255", string.Join(" ", found.Keys.Order()));
        Assert.All(found.Values, count => Assert.True(count > 1000));

        void Read(RenderContext context, Camera camera)
        {
            RenderTexture.Active = (RenderTexture)RenderTargets.TextureOf(ZMotionVectorPass.Instance!.ExtBuffer0.Identifier())!;
            var copy = new Texture2D(RenderTexture.Active.Width, RenderTexture.Active.Height, GraphicsFormat.R8G8B8A8_UNorm);
            // ReadPixels takes from the active render texture, which is why it is set before and
            // cleared after.
            copy.ReadPixels(new Rect(0, 0, copy.Width, copy.Height), 0, 0);
            RenderTexture.Active = null;
            found = copy.GetPixels<Color32>().ToArray().CountBy(pixel => pixel.R).ToDictionary();
        }
    }, 640, 360);

    /// <summary>
    /// Sets both passes to the same state, on or off, and leaves the rest of the pipeline alone.
    /// </summary>
    static void Switch(bool gathers)
    {
        foreach (var pass in Village.Passes)
            if (pass is ZFSR3RenderPass or ZMotionVectorPass)
                pass.runtimeActive = gathers;
    }

    /// <summary>
    /// Runs the context under several flags, qualities, sharpness values and masks; whatever the
    /// path through the shaders, a still picture has to keep its two colours.
    /// </summary>
    [Theory]
    [InlineData(InitializationFlags.EnableHighDynamicRange | InitializationFlags.EnableAutoExposure, false, 0f)]
    [InlineData(InitializationFlags.EnableDisplayResolutionMotionVectors | InitializationFlags.EnableFP16Usage, true, 1f)]
    [InlineData(InitializationFlags.EnableDepthInverted | InitializationFlags.EnableMotionVectorsJitterCancellation, false, 0.5f, true)]
    [InlineData(InitializationFlags.EnableAutoExposure, true, 0f, false, true)]
    public void Colours_stay_where_they_are(InitializationFlags flags, bool isLow, float sharpness, bool findsMasks = false, bool isWide = false) => GpuThread.Run(() =>
    {
        var (context, d) = Begin(flags, isLow);
        (d.Sharpness, d.EnableSharpening, d.EnableAutoReactive) = (sharpness, sharpness > 0, findsMasks);
        if (isWide)
            Shader.EnableKeyword(Wide);
        // Five frames, each with its own jitter out of 18 points, so that the history takes part
        // in the result.
        for (var frame = 0; frame < 5; frame++)
        {
            GetJitterOffset(out d.JitterOffset.X, out d.JitterOffset.Y, frame, 18);
            context.Dispatch(d);
        }
        // The keyword is set on Shader and not on the context, so it would outlast this test.
        Shader.DisableKeyword(Wide);
        // A quarter and three quarters of the width are x 36 and 108, the middles of the two
        // halves and well away from their border at 72.
        Check(left, 0.25f);
        Check(right, 0.75f);
        context.Destroy();
        // A second Destroy has to pass without an exception.
        context.Destroy();

        void Check(Color expected, float x)
        {
            RenderTexture.Active = (RenderTexture)output!;
            var copy = new Texture2D(1, 1, GraphicsFormat.R32G32B32A32_SFloat);
            copy.ReadPixels(new Rect(outer.X * x, outer.Y / 2, 1, 1), 0, 0);
            RenderTexture.Active = null;
            var found = copy.GetPixels<Vector4>()[0];
            Assert.True((found - (Vector4)expected).Length < 0.01f, $"{found} for {expected}");
        }
    });

    [Fact]
    public void Steps_follow_each_other_as_the_frame_wants_them() => GpuThread.Run(() =>
    {
        var (context, d) = Begin(InitializationFlags.EnableAutoExposure, isLow: false);
        // Group counts are sizes divided by the group's width: 96x64 by 8 gives 12 8, and 144x96
        // gives 18 12. The pyramid works in blocks of 64, so 96 rounds up to 2 and 64 gives 1.
        Assert.Equal("compute_luminance_pyramid 2 1, reconstruct_previous_depth 12 8, depth_clip 12 8, lock 12 8, accumulate 18 12", Record());
        Assert.Equal((0, 18f), (context.Constants.frameIndex, context.Constants.jitterPhaseCount));
        (d.closeLuminance, d.EnableSharpening, d.Sharpness, d.RenderSize) = (true, true, 0.125f, new(72, 48));
        // closeLuminance drops the pyramid, and 72x48 by 8 gives 9 6. Sharpening goes over the
        // output in groups of 16, hence 144/16 and 96/16. The sharpness 0.125 is 2.5 of 20 steps
        // and rounds to 2, the 0.2 below. The ratio is now 2, which calls for 8 * 2 * 2 = 32
        // jitter points, but the count has moved from 18 to 19 in this one frame.
        Assert.Equal("reconstruct_previous_depth 9 6, depth_clip 9 6, lock 9 6, accumulate 18 12, rcas 9 6", Record());
        // 2.5 is nearer to what is even. Points come one by one.
        Assert.Equal((BitConverter.SingleToUInt32Bits(MathF.Pow(2, 0.2f - 2)), 1, 19f), (context.RcasConsts.sharpness, context.Constants.frameIndex, context.Constants.jitterPhaseCount));
        var depth = context.Constants.deviceToViewDepth;
        // View depth is Y / (device depth - X): 0 has to give the near plane 0.5 and 1 the far
        // plane 100, as depth is not inverted here.
        Assert.Equal((0.5f, 100f), (MathF.Round(depth.Y / (0 - depth.X), 3), MathF.Round(depth.Y / (1 - depth.X), 1)));
        // Without the previous depth, recording has to throw instead of leaving a step out.
        d.PreDepth = RenderTargetId.None;
        Assert.Throws<InvalidOperationException>(Record);
        context.Destroy();

        string Record()
        {
            using var list = new CommandList();
            context.Dispatch(d, list);
            // Keeps the dispatch lines of the dump, cuts the common prefix and the last two
            // characters, and so leaves the step's name with its group counts in x and y.
            return string.Join(", ", list.Dump().Split('\n').Where(line => line.StartsWith("dispatch")).Select(line => line["dispatch ffx_fsr3upscaler_".Length..^2].Replace("_pass.CS", "")));
        }
    });

    [Fact]
    public void Wrong_inputs_are_told() => GpuThread.Run(() =>
    {
        var (context, d) = Begin(InitializationFlags.EnableDebugChecking | InitializationFlags.EnableAutoExposure, isLow: false);
        Assert.Empty(Data.Tests.LoggedErrors.During(() => context.Dispatch(d)));
        (d.Depth, d.PreExposure, d.CameraFovAngleVertical) = (RenderTargetId.None, 0, 4);
        // One message for each of the three wrong values: no depth, an exposure of zero, and an
        // angle of 4 radians, which is more than half a turn.
        Assert.Equal(3, Data.Tests.LoggedErrors.During(() => context.Dispatch(d)).Length);
        context.Destroy();
    });

    /// <summary>
    /// Set by Begin and read by Check; a further Begin replaces it.
    /// </summary>
    static Texture? output;

    /// <summary>Two colours side by side that stand still.</summary>
    static (Fsr3Context, DispatchDescription) Begin(InitializationFlags flags, bool isLow)
    {
        // The shader folder is open until Begin returns, which covers context.Create.
        using var content = ContentFolder.OfProgram("assets/shaders");
        content.Open();
        var (color, depth, before, motion) = (Make(inner, GraphicsFormat.R16G16B16A16_SFloat), Make(inner, GraphicsFormat.None, 32), Make(inner, GraphicsFormat.R32_SFloat), Make(outer, GraphicsFormat.R16G16_SFloat));
        output = Make(outer, GraphicsFormat.R16G16B16A16_SFloat);
        using var list = new CommandList();
        Fill(color, left);
        // The viewport confines the next clear to the right half, x 48 to 96, so the left colour
        // stays in the other.
        list.SetViewport(new Rect(inner.X / 2, 0, inner.X / 2, inner.Y));
        list.Clear(ClearFlag.Color, right);
        // The same 0.5 as the depth below, and motion is zero, so nothing seems to have moved
        // since the frame before.
        Fill(before, new(0.5f, 0, 0));
        Fill(motion, default);
        list.SetRenderTarget(depth);
        list.Clear(ClearFlag.Depth, default, 0.5f);
        // Fill and the clears are merely recorded until here; the inputs have to be painted before
        // a test dispatches.
        Graphics.Execute(list);
        var context = new Fsr3Context();
        // The largest render size equals the display size, so a test may change RenderSize later
        // without a new context.
        context.Create(new() { Flags = flags, MaxRenderSize = outer, DisplaySize = outer, Callbacks = new Fsr3CallbacksBase(), LowQuality = isLow });
        return (context, new()
        {
            Color = color, Depth = depth, PreDepth = before, MotionVectors = motion, Output = output, LockInputCustom = Texture2D.White, ColorOpaqueOnly = color, MotionVectorScale = new(-inner.X, -inner.Y),
            RenderSize = inner, InputResourceSize = inner, FrameTimeDelta = 0.02f, PreExposure = 1, CameraNear = 0.5f, CameraFar = 100, CameraFovAngleVertical = 1,
        });

        void Fill(RenderTexture texture, Color value)
        {
            list.SetRenderTarget(texture, RenderTargetId.None);
            list.Clear(ClearFlag.Color, value);
        }
    }

    /// <summary>
    /// Textures without depth bits allow random writes, which the compute steps need for the
    /// output.
    /// </summary>
    static RenderTexture Make(Vector2Int size, GraphicsFormat format, int depth = 0) => new(new() { Width = size.X, Height = size.Y, Format = format, DepthBits = depth, RandomWrite = depth == 0, Samples = 1 });
}
