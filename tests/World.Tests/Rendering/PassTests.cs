using Halvor.Rendering;
using Orvex.Utility.Quality;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public class PassTests
{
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

    [Fact]
    public void A_broken_pass_leaves_the_others_drawing()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        log.Clear();
        First first = new() { Name = "first" };
        Second second = new() { Name = "second" };
        RenderPipelineAsset.Current = new ZRenderPipelineAsset { scriptableRendererData = new ZScriptableRendererData { rendererPassList = { first, second } } };
        new Scenode("eye").AddComponent<Camera>();
        EngineHost.Step(0.01f);
        first.Fails = true;
        EngineHost.Step(0.01f);
        EngineHost.Step(0.01f);
        second.runtimeActive = false;
        EngineHost.Step(0.01f);
        RenderPipelineAsset.Current = null;
        EngineHost.Stop();
        Assert.Equal("first starts, second starts, first, second, first, second, second, second ends, first ends", string.Join(", ", log));
    }

    [Fact]
    public void A_renderer_that_is_made_anew_hides_what_the_last_one_hid()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        (QualityGradeSetting.IsFullScreenUI, QualityGradeSetting.UseExtendRenderScale) = (true, true);
        RenderPipelineAsset.Current = new ZRenderPipelineAsset { scriptableRendererData = new() };
        EngineHost.Step(0.01f);
        var hides = (ZScriptableRenderer.Instance!.IsFullScreenUI, ZScriptableRenderer.Instance.IsExtendRenderScale);
        (QualityGradeSetting.IsFullScreenUI, QualityGradeSetting.UseExtendRenderScale) = (false, false);
        RenderPipelineAsset.Current = null;
        EngineHost.Stop();
        Assert.Equal((true, true), hides);
    }
}
