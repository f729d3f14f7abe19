/*
 * Draws a small land on the GPU thread with chosen render passes and compares the pictures read
 * back from FrameTarget; between these stand tests that only compute levels, lenses, kernels and
 * settings. A picture test makes its village first, then sets runtimeActive on the passes, lets
 * ShowAt draw, and only then reads the target, which holds just the latest frame. Most of what
 * passes and volumes do is judged by the share of pixels that differ, not by exact equality.
 */
using Data.Tests;
using Engine.Tests;
using Halvor.Rendering;
using Landscapes;
using Orvex.Utility.Quality;
using VeltEngine;

namespace Lens.Tests;

/// <summary>What a lens does to the picture.</summary>
public class LensTests
{
    // The land's files name classes of the game, which are found once it is loaded.
    static readonly Type ground = typeof(Orvex.ZGame.ZTerrainData);

    /// <summary>
    /// Reading the field makes its initializer run, which may otherwise be put off, so the game's
    /// classes are loaded before a test opens the land.
    /// </summary>
    public LensTests() => Assert.NotNull(ground);

    /// <summary>The land by night with one pass after the other, each compared with the picture without it.</summary>
    [Fact]
    public void Each_pass_changes_the_picture() => GpuThread.Run(() =>
    {
        using var village = new Village(1);
        ((ZRenderPipelineAsset)RenderPipelineAsset.Current!).supportsHDR = true;
        // Faults are gathered rather than asserted on the spot, so that one run names all the
        // passes that fail.
        var wrong = new List<string>();
        var plain = Take();
        var withGlow = Take(typeof(ZBloomRenderPass));
        Check("glow", withGlow, plain);
        Check("fine glow", Take(typeof(ZAdvancedBloomRenderPass)), plain);
        Check("finest glow", Take(typeof(ZUEBloomRenderPass)), plain);
        // Compared with the same glow without flares. Against the plain picture the glow alone
        // would be difference enough, and missing flares would go unnoticed.
        foreach (var glow in (Type[])[typeof(ZBloomRenderPass), typeof(ZAdvancedBloomRenderPass)])
            Check("flares in the glow", Take(glow, typeof(ZBloomLensFlareRenderPass)), Take(glow));
        // Lanterns bring streaks themselves.
        Check("streaks", Take(typeof(ZAdvancedLensFlareRenderPass)), plain);
        Check("painted", Take(typeof(ZSnnRenderPass)), plain);
        var focus = new Scenode("moment").AddComponent<Volume>();
        focus.Profile = new VolumeProfile();
        var volume = focus.Profile.Add<ZDofVolume>();
        volume.blurIntensity.Override(1);
        volume.blurRadius.Override(4);
        volume.focus.Override(4);
        volume.FocusDistance.Override(4);
        volume.FarEnd.Override(20);
        foreach (var type in Enum.GetValues<BlurType>())
        {
            volume.blurType.Override(type);
            // Lies 4 ahead of the eye, the same distance that focus and FocusDistance hold, so the
            // ways of giving the focus do not contradict each other.
            volume.focusTargetPos.Override(village.Eye.Transform.Position + village.Eye.Transform.Forward * 4);
            Check($"out of focus, {type}", Take(typeof(ZVeltDepthOfFieldPass)), plain);
        }
        Assert.Empty(wrong);
        Assert.Empty(village.Log);

        Texture2D Take(params ReadOnlySpan<Type> passes)
        {
            // The |= below only switches on, so the passes of the picture before must be put back
            // here, or they would show in this one too.
            Village.Draw(withAll: false);
            foreach (var pass in Village.Passes)
                pass.runtimeActive |= passes.Contains(pass.GetType());
            village.ShowAt(0);
            // Asked after drawing, when the pass has had its chance to configure itself. It tells
            // a pass that did not run from one that ran without visible effect.
            foreach (var pass in Village.Passes)
                if (passes.Contains(pass.GetType()) && !pass.isConfigureSuccess && !pass.runtimeActive)
                    wrong.Add($"{pass.GetType().Name} is off");
            return StoredPicture.Read(FrameTarget.Texture);
        }

        // Between 0.2% and 99.5% of the picture must differ by more than 2, and at most 20% by
        // more than 100. A share of 0.1% counts as no effect; 30% of strong differences counts as
        // a spoiled picture.
        void Check(string name, Texture2D with, Texture2D without)
        {
            // Not the same, and not another place.
            if (StoredPicture.Difference(with, without, 2) is < 0.002 or > 0.995 || StoredPicture.Difference(with, without, 100) > 0.2)
                wrong.Add($"{name}: {StoredPicture.Difference(with, without, 2):P2} differ a little, {StoredPicture.Difference(with, without, 100):P2} much");
        }
    }, 640, 360);

    [Fact]
    public void The_finest_glow_that_can_be_drawn_is_drawn() => GpuThread.Run(() =>
    {
        using var village = new Village(1);
        var data = ((ZRenderPipelineAsset)RenderPipelineAsset.Current!).scriptableRendererData!;
        // Stands last in the list, so by the time it draws the glows have been configured for that
        // frame and it can note which of them succeeded.
        var note = new Note { Name = "note" };
        data.rendererPassList.Add(note);
        data.SetDirty();
        // Keeps the order of the list, and the loop below breaks them in that order. The expected
        // names come out only if the finest stands first, since breaking a coarser one before it
        // would change nothing.
        ZScriptableRendererPass[] glows = [.. Village.Passes.Where(pass => pass is ZUEBloomRenderPass or ZAdvancedBloomRenderPass or ZBloomRenderPass)];
        foreach (var glow in glows)
            glow.runtimeActive = true;
        // One entry for each drawn frame; Distinct later folds the repeats, leaving the order in
        // which the glows took over.
        var ran = new List<string>();
        note.Drawn = () => ran.Add(string.Join(" ", glows.Where(glow => glow.isConfigureSuccess).Select(glow => glow.GetType().Name)));
        foreach (var broken in glows)
        {
            // A frame before the break, so that the first entry shows the finest glow while all
            // three are still whole.
            EngineHost.Step(0.01f);
            Break(broken);
            for (var frame = 0; frame < 3; frame++)
                EngineHost.Step(0.01f);
        }
        // The empty text at the end is the state with all three broken: no glow is configured, yet
        // frames are still drawn.
        Assert.Equal(["ZUEBloomRenderPass", "ZAdvancedBloomRenderPass", "ZBloomRenderPass", ""], ran.Distinct());

        static void Break(ZScriptableRendererPass pass)
        {
            // Off for one frame while its material is taken, then on again, so the pass has to
            // configure itself anew and meets the gap there rather than in the midst of drawing.
            pass.runtimeActive = false;
            EngineHost.Step(0.01f);
            ((ISerializedMaterialsPass)pass).SerializedMaterials[0] = null;
            pass.runtimeActive = true;
        }
    });

    /// <summary>
    /// Draws nothing itself; it always reports success in OnConfigure so that Draw, and with it the
    /// callback, gets its turn.
    /// </summary>
    sealed class Note : ZScriptableRendererPass
    {
        public Action? Drawn;

        public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => true;

        protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => Drawn?.Invoke();
    }

    [Fact]
    public void A_small_picture_grows_to_the_size_of_the_screen_without_getting_coarse() => GpuThread.Run(() =>
    {
        using var village = new Village(1);
        village.ShowAt(12);
        var full = StoredPicture.Read(FrameTarget.Texture);
        ((ZRenderPipelineAsset)RenderPipelineAsset.Current!).renderScale = 0.5f;
        village.ShowAt(12);
        // The measure to beat: how far the half-sized picture, 320 by 180 stretched to 640 by 360,
        // is from the full one before ZGaussFRenderPass is switched on.
        var stretched = Off();
        foreach (var pass in Village.Passes)
            pass.runtimeActive |= pass is ZGaussFRenderPass;
        village.ShowAt(12);
        Assert.Equal((full.Width, full.Height), (FrameTarget.Texture.Width, FrameTarget.Texture.Height));
        // Off reads the target anew, so this is the difference with the pass on; it may equal the
        // earlier one but not exceed it.
        Assert.InRange(Off(), 0, stretched);
        // Once more with a window of another size.
        Screen.SetResolution(400, 240, false);
        // Here only the log is judged, as the full picture has the size of the old window.
        village.ShowAt(12);
        Assert.Empty(village.Log);

        double Off() => StoredPicture.Difference(full, StoredPicture.Read(FrameTarget.Texture));
    }, 640, 360);

    /// <summary>
    /// One step is the least: 16 skipped halvings would leave nothing of 960 by 540, and a single
    /// pixel has nothing to halve.
    /// </summary>
    [Theory]
    [InlineData(960, 540, 1, 7)]
    [InlineData(960, 540, 16, 1)]
    [InlineData(8, 8, 1, 1)]
    [InlineData(1, 1, 0, 1)]
    public void Fine_glow_has_as_many_steps_as_fit(int width, int height, int skipped, int levels) => Assert.Equal(levels, ZAdvancedBloomRenderPass.LevelsOf(width, height, skipped));

    /// <summary>
    /// Width 10 can be halved three times (5, 2, 1) and 1920 ten times. The third number caps that,
    /// as 2 does in the second row, and a height of 4 leaves one level however wide the picture is.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 16, 10)]
    [InlineData(1920, 1080, 2, 2)]
    [InlineData(10, 1080, 16, 3)]
    [InlineData(1920, 4, 16, 1)]
    public void Streaks_end_where_the_picture_is_narrow(int width, int height, int most, int levels) => Assert.Equal(levels, ZAdvancedLensFlareRenderPass.LevelsOf(width, height, most));

    [Theory]
    [InlineData(5f, 182f)]
    [InlineData(20f, 300f)]
    public void Who_looks_farther_takes_a_longer_lens(float focus, float millimetres) => Assert.Equal(millimetres, ZVeltDepthOfFieldPass.LensFor(focus), 0.01f);

    /// <summary>
    /// At 0.3 metres and 300 millimetres the distance less the focal length, by which the lens
    /// formula divides, is zero. The range lets neither infinity nor NaN through.
    /// </summary>
    [Fact]
    public void What_is_as_near_as_the_lens_is_long_is_blurred_and_no_more() => Assert.InRange(ZVeltDepthOfFieldPass.CircleAtInfinity(0.3f, 300, 5.6f), 1000, 2000);

    [Theory]
    [InlineData(1f, 1f)]      // round blades leave a circle open
    [InlineData(0f, 0.86f)]   // straight ones a pentagon, which is narrower between its corners
    public void Blades_shape_the_lights(float curvature, float narrowest)
    {
        Span<Vector4> kernel = stackalloc Vector4[7];
        ZVeltDepthOfFieldPass.PrepareBokehKernel(kernel, 1, 1, 5, curvature, 0);
        // Start values beyond reach, so that the first point replaces both.
        var (least, most) = (float.MaxValue, 0f);
        foreach (var point in kernel)
            (least, most) = (MathF.Min(least, point.Z), MathF.Max(most, point.Z));
        Assert.Equal(4f / 11, most, 0.03f);
        // Allowed are 0.97 to 1.03 for round blades and 0.83 to 0.89 for straight ones. The ranges
        // do not meet, so one shape cannot pass for the other.
        Assert.InRange(least / most, narrowest - 0.03f, narrowest + 0.03f);
    }

    /// <summary>
    /// The last row is a bare number instead of a name, and it gets the same setting as Balanced.
    /// </summary>
    [Theory]
    [InlineData(IntelQuality.Off, 106)]
    [InlineData(IntelQuality.UltraQualityPlus, 105)]
    [InlineData(IntelQuality.Balanced, 102)]
    [InlineData(IntelQuality.UltraPerformance, 100)]
    [InlineData((IntelQuality)8, 102)]
    public void Other_libraries_count_their_own_way(IntelQuality quality, int setting) => Assert.Equal(setting, (int)XeSSGraphicsDevice.QualityModeToInitSetting(quality));

    [Fact]
    public void A_library_that_is_missing_is_a_result()
    {
        // Counts on the native library not being loadable where the test runs. Creation must then
        // return an error code instead of throwing.
        var device = new XeSSGraphicsDevice();
        Assert.Equal(XeSSResult.XESS_RESULT_ERROR_CANT_LOAD_LIBRARY, device.CreateXeSSContext());
        var list = CommandList.Get();
        // Without a context, executing logs exactly one error and comes back, so the command list
        // can still be returned.
        Assert.Contains("context needs to be created", Assert.Single(LoggedErrors.During(() => device.ExecuteXeSS(list, default))));
        CommandList.Return(list);
        device.ReleaseResources();
    }

    /// <summary>
    /// The lines are low, medium and high. 50 is raised to 100 and 30000 cut to 20000, while 32767,
    /// the largest short, passes as high: the limits differ from line to line. Both kinds of line
    /// ends and a closing one are accepted.
    /// </summary>
    [Theory]
    [InlineData("50\n30000\n500", 100, 20000, 500)]
    [InlineData("1800\r\n3600\r\n32767\r\n", 1800, 3600, 32767)]
    public void Templates_are_kept_for_a_while(string text, short low, short medium, short high) => Assert.Equal((low, medium, high), QualityGradeSetting.CacheTimesOf(text));

    /// <summary>A table of colours that came as a plain picture, or not at all.</summary>
    [Fact]
    public void Broken_tables_leave_the_colours_alone() => GpuThread.Run(() =>
    {
        using var village = new Village(1);
        foreach (var pass in Village.Passes)
            pass.runtimeActive |= pass is ZColorGradingRenderPass;
        village.ShowAt(12);
        var plain = StoredPicture.Read(FrameTarget.Texture);
        var volume = new Scenode("moment").AddComponent<Volume>();
        (volume.Profile, volume.Priority) = (new VolumeProfile(), 5);
        var grading = volume.Profile.Add<ZColorGradingVolume>();
        // Black is a texture without the layout of a colour table; null is an override that is
        // switched on but holds nothing.
        foreach (var table in (Texture?[])[Texture2D.Black, null])
        {
            grading.EnableOverride.Override(true);
            grading.OverrideLut.Override(table);
            var errors = LoggedErrors.During(() => village.ShowAt(12));
            Assert.InRange(StoredPicture.Difference(plain, StoredPicture.Read(FrameTarget.Texture)), 0, 0.01);
            // One complaint for a table is allowed but not demanded; more would mean that it is
            // repeated.
            Assert.InRange(errors.Length, 0, 1);
        }
        Assert.Empty(village.Log);
    });

    /// <summary>The window shrinks to a dot and grows again, while passes come and go.</summary>
    [Fact]
    public void Nothing_is_left_behind() => GpuThread.Run(() =>
    {
        using var village = new Village(0.5f);
        village.ShowAt(0);
        var (before, memory) = (StoredPicture.Read(FrameTarget.Texture), 0L);
        for (var round = 0; round < 3; round++)
        {
            // Goes down to one pixel and up again, and ends at 320 by 180, so that picture and
            // memory are taken at the same size in each round.
            foreach (var (width, height) in (ReadOnlySpan<(int, int)>)[(320, 180), (1, 1), (640, 360), (320, 180)])
            {
                Screen.SetResolution(width, height, false);
                foreach (var pass in Village.Passes)
                    pass.runtimeActive |= pass is ZBloomRenderPass or ZAdvancedBloomRenderPass or ZUEBloomRenderPass or ZBloomLensFlareRenderPass or ZAdvancedLensFlareRenderPass or ZSnnRenderPass or ZGaussFRenderPass;
                village.ShowAt(0);
                Village.Draw(withAll: false);
            }
            // Gives whatever is released some frames late the time to go before memory is counted,
            // though only 0.02 seconds pass in the land.
            for (var frame = 0; frame < 20; frame++)
                EngineHost.Step(0.001f);
            village.ShowAt(0);
            Assert.InRange(StoredPicture.Difference(before, StoredPicture.Read(FrameTarget.Texture)), 0, 0.01);
            // What is kept for later use is there after the first round.
            if (round == 0)
                memory = Texture.MemoryInUse;
            // The first round compares with the number it has just stored. The check bites in
            // rounds two and three, where any growth over the first is a leak.
            Assert.InRange(Texture.MemoryInUse, 0, memory);
        }
        Assert.Empty(village.Log);
    });
}
