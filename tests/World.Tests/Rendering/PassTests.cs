/*
 * Runs render passes headlessly and on the graphics device, and checks how the renderer treats
 * them. Two logging passes write their names to a shared static list, so the order of starting,
 * drawing, failing and ending can be compared as one string. Other tests check that quality
 * settings reach passes nested in groups and renderers created after the setting was made. The
 * depth test hooks a reading pass in behind the cross-section pass and measures what it left for
 * shaders. Pipelines are put in RenderPipelineAsset.Current and taken out again before the engine
 * stops, because passes end with their renderer.
 */
using Engine.Tests;
using Halvor.Rendering;
using Landscapes;
using Orvex.Utility.Quality;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public class PassTests
{
    /// <summary>
    /// Shared by both logging passes and by both runs of the theory, so the test clears it after
    /// the engine starts and before a pipeline is set.
    /// </summary>
    static readonly List<string> log = [];

    abstract class Noted : ZScriptableRendererPass
    {
        public bool Fails;

        public override bool OnInitialize()
        {
            log.Add($"{Name} starts");
            return true;
        }

        public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => true;

        /// <summary>
        /// The name is logged before the throw, so a failing call still shows up once. That lets
        /// the test tell "ran and failed" from "was not run".
        /// </summary>
        public override void Execute(ref RenderContext context, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
        {
            log.Add(Name);
            if (Fails)
                throw new InvalidOperationException("broken");
        }

        public override void OnDispose() => log.Add($"{Name} ends");
    }

    sealed class First : Noted;

    sealed class Second : Noted;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_broken_pass_leaves_the_others_drawing(bool inGroup)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        log.Clear();
        First first = new() { Name = "first" };
        Second second = new() { Name = "second" };
        // With inGroup the second pass sits one level deeper, inside a deferred pass with one sub
        // pass. The expected log is the same for both shapes.
        RenderPipelineAsset.Current = new ZRenderPipelineAsset { scriptableRendererData = new ZScriptableRendererData { rendererPassList = { first, inGroup ? Group(second) : second } } };
        new Scenode("eye").AddComponent<Camera>();
        EngineHost.Step(0.01f);
        first.Fails = true;
        EngineHost.Step(0.01f);
        EngineHost.Step(0.01f);
        second.runtimeActive = false;
        EngineHost.Step(0.01f);
        // Taking the pipeline away ends the passes, which writes the two "ends" entries the
        // assertion waits for.
        RenderPipelineAsset.Current = null;
        EngineHost.Stop();
        // By steps: the first logs "first, second"; the second logs both again although first
        // throws; the third logs only "second", since the broken pass is not run again; the fourth
        // logs nothing, as second is inactive. The passes then end in reverse order of starting.
        Assert.Equal("first starts, second starts, first, second, first, second, second, second ends, first ends", string.Join(", ", log));
    }

    [Fact]
    public void Grades_reach_what_stands_in_a_group()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        ZSkyBoxPass sky = new(), plain = new();
        // The empty group comes first to show that a group without sub passes does no harm. The
        // sky pass stands second in its sub pass, so the search has to go past the ZUIPass; the
        // plain sky pass at the top level is expected to stay active.
        RenderPipelineAsset.Current = new ZRenderPipelineAsset { scriptableRendererData = new ZScriptableRendererData { rendererPassList = { new ZRendererPassGroup(), Group(new ZUIPass(), sky), plain } } };
        QualityGradeSetting.IsSceneVisible = false;
        RenderPipelineAsset.Current = null;
        EngineHost.Stop();
        Assert.Equal((false, true), (sky.runtimeActive, plain.runtimeActive));
    }

    /// <summary>
    /// Puts the given passes, in their order, into a single sub pass.
    /// </summary>
    static DeferredRenderingPass Group(params ReadOnlySpan<ZScriptableRendererPass> passes)
    {
        var list = new ZRendererSubPass();
        foreach (var pass in passes)
            list.RendererPassList.Add(pass);
        return new() { SubPasses = { list } };
    }

    [Fact]
    public void Where_no_game_plays_shaders_are_told_how_deep_chosen_things_are() => GpuThread.Run(() =>
    {
        using var village = new Village(1);
        village.Look(347, 600, 60, 347, 590, 60);
        village.PutWall(village.Eye.Transform.Position + village.Eye.Transform.Forward * 5, 1).Layer = LayerMask.NameToLayer("Water");
        var data = ((ZRenderPipelineAsset)RenderPipelineAsset.Current!).scriptableRendererData!;
        var section = Village.Passes.OfType<ZCrossSectionPass>().Single();
        var view = new SectionView(section) { Name = "view" };
        // Placed directly behind the section, so that it reads the global texture before a later
        // pass can change it. The list is edited in place, hence the SetDirty call.
        data.rendererPassList.Insert(data.rendererPassList.IndexOf(section) + 1, view);
        data.SetDirty();
        var filter = section.Settings.filterSettings;
        filter.LayerMask = LayerMask.GetMask("Water");
        village.ShowAt(12);
        // While the game plays the section does not configure itself, so the view never draws and
        // has no picture yet.
        Assert.Null(view.Picture);
        var before = StoredPicture.Read(FrameTarget.Texture);

        Application.IsPlaying = false;
        village.ShowAt(12);
        // A metre at five metres.
        Assert.InRange(Share(), 0.045, 0.05);
        // The extra depth must not be visible: the frame has to match the one drawn while the game
        // was playing.
        Assert.InRange(StoredPicture.Difference(before, StoredPicture.Read(FrameTarget.Texture)), 0, 0.001);
        // Nothing is named, and nothing drawn.
        filter.PassNames = null;
        section.isSettingsDirty = true;
        village.ShowAt(12);
        Application.IsPlaying = true;
        Assert.Equal(0, Share());
        Assert.Empty(village.Log);

        // The part of the picture whose red is below 255. A pixel that nothing was drawn to reads
        // 255, so an empty section gives exactly 0.
        double Share() => StoredPicture.Read(view.Picture!).GetPixels<Color32>().ToArray().Average(pixel => pixel.R < byte.MaxValue ? 1.0 : 0);
    });

    /// <summary>Keeps what shaders could read after the pass.</summary>
    sealed class SectionView(ZCrossSectionPass section) : ZScriptableRendererPass
    {
        public RenderTexture? Picture { get; private set; }

        /// <summary>
        /// Follows the section: when that one did not configure itself, this pass is skipped and
        /// the old picture stays.
        /// </summary>
        public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => section.isConfigureSuccess;

        protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
        {
            Picture ??= new(new RenderTextureDescriptor { Width = 320, Height = 180, Format = GraphicsFormat.R8G8B8A8_UNorm });
            // The copy material reads its source from the global depth attachment, so the
            // section's texture is lent to that slot for one draw. The camera's depth and the
            // renderer's targets are put back afterwards, or later passes would read and draw to
            // the wrong textures.
            cmd.SetGlobalTexture(ZShaderPropertyId.depthAttachment, Shader.GetGlobalTexture(Shader.PropertyId("_CrossSectionAttachment")));
            cmd.SetRenderTarget(Picture);
            ZRenderingUtils.Cover(cmd, renderer.m_CopyDepthMaterial!, 1);
            cmd.SetGlobalTexture(ZShaderPropertyId.depthAttachment, renderer.cameraDepthTarget);
            ZScriptableRenderer.Rebind(cmd);
        }
    }

    [Fact]
    public void A_renderer_that_is_made_anew_hides_what_the_last_one_hid()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        (QualityGradeSetting.IsFullScreenUI, QualityGradeSetting.UseExtendRenderScale) = (true, true);
        RenderPipelineAsset.Current = new ZRenderPipelineAsset { scriptableRendererData = new() };
        EngineHost.Step(0.01f);
        // Read while the renderer still lives, and before the settings go back to false. Both
        // settings were made before this asset was set, so the new renderer has to pick them up by
        // itself.
        var hides = (ZScriptableRenderer.Instance!.IsFullScreenUI, ZScriptableRenderer.Instance.IsExtendRenderScale);
        (QualityGradeSetting.IsFullScreenUI, QualityGradeSetting.UseExtendRenderScale) = (false, false);
        RenderPipelineAsset.Current = null;
        EngineHost.Stop();
        Assert.Equal((true, true), hides);
    }
}
