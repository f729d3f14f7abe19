/*
 * Plays effect clips through a one-track timeline on a headless engine and compares what they
 * leave in the renderer's property block with numbers worked out from their settings. The first
 * test takes clip, time and expected value from Moments and lets the engine step one frame; the
 * second evaluates the director itself at several times. Both build their timeline with Play,
 * after the engine has started.
 */
using QJX.TimeLine;
using TimelineExtend;
using VeltEngine;
using VeltEngine.Timeline;

namespace World.Tests.Shows;

/// <summary>Which values clips give an effect at a moment. Some curves are through a frame early, others are not.</summary>
public class EffectClipTests
{
    static readonly KeyframeCurve twoSeconds = KeyframeCurve.Linear(0, 0, 2, 1);

    /// <summary>
    /// 0.5172 is 0.5 / (1 - 1/30) and 0.5085 is half of 2 / (2 - 1/30). The offsets are (1.75 -
    /// 0.5) * 2 = 2.5, of which the vertex texture keeps 0.5, and 3 * 0.5 = 1.5.
    /// </summary>
    public static TheoryData<string, PlayableAsset, double, string, Vector4> Moments => new()
    {
        { "dissolves a frame early", Of(new QJXEffect_Universal_RenderDisslutionTimeBehaviour()), 0.5, "_DissolveValue", new(0.5172f, 0, 0, 0) },
        { "dissolves in seconds", new QJXEffect_Decal_RenderTDisslutionTimeAsset { decalParms = new() { animationCurve = twoSeconds } }, 2, "_Disslution", new(1, 0, 0, 0) },
        { "dissolves in curve time", new QJXEffect_Decal_RenderDisslutionTimeAsset { decalParms = new() { animationCurve = twoSeconds } }, 2, "_Disslution", new(0.5085f, 0, 0, 0) },
        { "flows on", Of(new QJXEffect_Universal_RenderUVOffsetTimeBehaviour { useMainTexOffset = true, mainTexOffsetDelayTime = 0.5f, mainTexOffsetSpeed = new(2, 0) }), 1.75, "_MainTex_ST", new(1, 1, 2.5f, 0) },
        { "waves around", Of(new QJXEffect_Universal_RenderUVOffsetTimeBehaviour { useVertexTexOffset = true, vertexOffsetDelayTime = 0.5f, vertexOffsetSpeed = new(2, 0) }), 1.75, "_VertexAnimationTex_ST", new(1, 1, 0.5f, 0) },
        { "flows once", Of(new QJXEffect_Universal_RenderUVOffsetTimeBehaviour { useMainTexOffset = true, mainTexUseOnce = true }), 2, "_MainTex_ST", new(1, 1, 1, 1) },
        { "warps on", new QJXEffect_ScreenWarp_RenderNoiseMoveTimeAsset { WarpParms = new() { useWarpMove = true, warpMoveSpeed = new(0.5f, 0) } }, 3, "_NoiseMap_ST", new(1, 1, 1.5f, 0) },
    };

    [Theory]
    [MemberData(nameof(Moments), DisableDiscoveryEnumeration = true)]
    public void A_clip_shows_its_moment(string what, PlayableAsset clip, double time, string property, Vector4 expected)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var renderer = new Scenode("effect").AddComponent<MeshRenderer>();
        renderer.SharedMaterials = [new Material(Shader.Find("Velt/Unlit")!)];
        var director = Play(renderer.Scenode, clip, renderer);
        // The frame has to show the time set here and not 0.01 s later: that would move an offset
        // of 2.5 to 2.52, far outside the tolerance.
        director.Time = time;
        EngineHost.Step(0.01f);
        var block = new MaterialPropertyBlock();
        renderer.GetPropertyBlock(block);
        var id = Shader.PropertyId(property);
        // Y picks the kind of property: a texture's scale puts 1 there, a dissolve row leaves 0
        // and is read as a float.
        var shown = expected.Y == 0 ? new Vector4(block.GetFloat(id), 0, 0, 0) : block.GetVector(id);
        Assert.True((shown - expected).Length < 0.001f, $"{what}: {shown}");
        director.Stop();
        renderer.GetPropertyBlock(block);
        Assert.Equal(0, block.GetFloat(id));
        EngineHost.Stop();
    }

    [Fact]
    public void A_texture_is_where_it_would_be_at_any_frame_rate_and_after_a_pause()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var renderer = new Scenode("effect").AddComponent<MeshRenderer>();
        var director = Play(renderer.Scenode, new UvAnimationAsset { speedLineX = 1, offsetX = 9, rendererDataBind = new() { Default = renderer } }, null);
        var seen = new List<float>();
        // 0.5 comes first, again and after a jump back, and must give one number: the offset may
        // depend on the time, not on the calls before.
        foreach (var time in (double[])[0.5, 0.5, 0.2, 0.5])
        {
            director.Time = time;
            director.Evaluate();
            var block = new MaterialPropertyBlock();
            renderer.GetPropertyBlock(block);
            // 0.5 s holds fifteen whole steps of 0.033 s, which is 0.495, and 9.495 less 8 gives
            // 1.495; 0.2 s holds six, 0.198.
            seen.Add(MathF.Round(block.GetVector(Shader.PropertyId("_MainTex_ST")).Z, 3));
        }
        // Fifteen steps, and beyond nine it is the same texture eight lengths back.
        Assert.Equal([1.495f, 1.495f, 1.198f, 1.495f], seen);
        EngineHost.Stop();
    }

    static QJXEffect_Universal_RenderDisslutionTimeAsset Of(QJXEffect_Universal_RenderDisslutionTimeBehaviour settings) => new() { universalParms = settings };

    static QJXEffect_Universal_RenderUVOffsetTimeAsset Of(QJXEffect_Universal_RenderUVOffsetTimeBehaviour settings) => new() { universalParms = settings };

    static TimelineDirector Play(Scenode owner, PlayableAsset clip, VeltObject? bound)
    {
        // Ten seconds outlast each tested moment, so the clip is still running when it is read.
        // Where bound is null, the clip has to find its renderer in its own rendererDataBind.
        var (track, director) = (new QJXEffect_Universal_RenderTrack { Clips = { new() { Asset = clip, Duration = 10 } } }, owner.AddComponent<TimelineDirector>());
        director.Asset = new TimelineAsset { Tracks = { track } };
        director.SetBinding(track, bound);
        director.Play();
        return director;
    }
}
