/*
 * Checks what the tracks that alter the picture do while their clips run, and whether it is gone
 * afterwards. The table holds a reader for each track type, and Tracks_give_back_what_they_changed
 * runs them all on one stage before, within and after the clips. The tests here put further clips
 * on the timeline, to see how clips that overlap or follow each other leave the look. They move
 * the director through TrackStage and read the live state after each step. What they change
 * directly in the timeline asset or its behaviours is put back in a finally block.
 */
using Halvor.Rendering;
using VeltEngine;
using VeltEngine.Timeline;
using VeltEngine.UI;

namespace Cutscene.Tests.Tracks;

partial class TrackTests
{
    /// <summary>
    /// Results are compared with Equals: within the clip they must differ from the first look, and
    /// afterwards match it, or still differ where Stays is set. A reader therefore has to give a
    /// value or a test, since one live object handed out twice would count as unchanged. The row of
    /// MaterialEffectTrack reads the same RimLight as that of RimLightTrack, and so asks for one
    /// particular width.
    /// </summary>
    static readonly Kind[] pictures =
    [
        new(typeof(ChannelMixerTrack), _ => Seen<ZChannelMixerVolume>().redOutRedIn.Value == 130 && Seen<ZColorGradingVolume>().Cutscene.Value),
        new(typeof(ColorCurveTrack), _ => Seen<ZColorCurvesVolume>().master.Value!.Curve.Evaluate(0)),
        new(typeof(ColorLookupTrack), _ => Seen<ZColorLookupVolume>().contribution.Value),
        new(typeof(ShadowsMidtonesHighlightsTrack), _ => Seen<ZShadowsMidtonesHighlightsVolume>().shadows.Value),
        new(typeof(FilmGrainTrack), _ => Seen<ZFilmGrainVolume>().Intensity.Value),
        new(typeof(HalationTrack), _ => Seen<ZHalationVolume>().IsActive()),
        new(typeof(WhiteBalanceTrack), _ => Seen<ZWhiteBalanceVolume>().Temperature.Value),
        new(typeof(MultiLightLayerTrack), _ => Seen<ZFarshoreWeatherParamsVolume>().multiLightLayerParameter.Value),
        new(typeof(AreaBloomTrack), _ => Seen<ZBloomCutVolume>().IsActive()),
        new(typeof(SlowMotionTrack), stage => stage.Controller.director!.Graph.Root(0).Speed),
        new(typeof(SpeedEffectTrack), _ => Seen<ZScreenEffectVolume>().Intensity.Value),
        new(typeof(ScreenSpeedLineTrack), stage => Track<ScreenSpeedLineTrack>(stage).Scenode!.ActiveInHierarchy),
        new(typeof(FadeTrack), stage => stage.Controller.director!.GetBinding(Track<FadeTrack>(stage)) is Image { IsActiveAndEnabled: true, color.A: 0.5f }),
        new(typeof(DynamicLightTrack), stage => Track<DynamicLightTrack>(stage).Light!.Scenode.ActiveInHierarchy),
        new(typeof(LightningTrack), _ => (Land.EnvMgr!.SunIntensityOffset, Land.EnvMgr.IsCutscene)),
        new(typeof(LensFlareTrack), _ => Land.GetTimeOfDay()!.Latitude),
        new(typeof(LineRendererTrack), stage => stage.Controller.Transform.Find("line")!.Scenode.GetComponent<LineRenderer>()!.PositionCount),
        new(typeof(ShadowVolumesTrack), _ => Seen<ZLightScatterVolume>().IsActive()),
        new(typeof(SceneShadowVolumesTrack), _ => Seen<ZVolumetricShadowVolume>().minShadow.Value),
        new(typeof(StageShadowTrack), _ => ZCompositionAfterLightingPass.Instance!.StageShadowGlobalWeight),
        new(typeof(ActorLightTrack), _ => Seen<ZFarshoreWeatherParamsVolume>().creatureSunlightColorIntensity.Value > 2.9f),
        new(typeof(CharacterShadowTrack), _ => ShadowCharacterPass.Instance!.Shape),
        new(typeof(RimLightTrack), _ => ZCompositionAfterLightingPass.Instance!.RimLight),
        new(typeof(MaterialEffectTrack), _ => ZCompositionAfterLightingPass.Instance!.RimLight.Width == 9),
        new(typeof(MainLightTrack), _ => (Land.EnvMgr!.GetWeatherParamsVolume.Control!.sunIntensity.Value == 7, Land.GetPostFogVolume()!.fogHeight.Value)),
        new(typeof(WeatherTrack), _ => Land.Transform.Find("weather")!.Scenode.GetComponent<Volume>()!.Weight),
        new(typeof(SetWeatherTimeTrack), _ => Land.GetCurWeatherTime24(), Stays: true),
        new(typeof(EnviromentTrack), _ => Land.GetPostFogVolume()!.fogMaxOpacity.Value),
        new(typeof(DisableDynamicFogTrack), _ => Seen<ZFarshoreWeatherParamsVolume>().parallaxFogLightColor.Value == default),
        new(typeof(WindTrack), _ => (ZWindManager.instance!.Speed, ZWindManager.instance.isCutScene, WindManager.instance!.windIntensity)),
        new(typeof(VirtualSkyMaterialTrack), _ => TintOf(Land.VirtualCom!.VirtualSkyRenderer!)),
        new(typeof(CullGrassTrack), _ => Land.EnvMgr!.GlobalParams!.grassCutParams_),
        new(typeof(TextureCullGrassTrack), _ => Shader.IsKeywordEnabled("_ENABLE_VEGETATIONCULL")),
    ];

    /// <summary>The first of the clips that change the same look counts from the first moment on.</summary>
    /// <param name="jumps">past it, before it has begun</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_begins_before_its_clip_is_no_original_after_a_pause(bool jumps)
    {
        const float late = 3;
        var usual = new ZGlobalParamsPass().GetGlobalCreatureOutlineWidth();
        using var stage = new TrackStage();
        var track = Track<MaterialEffectTrack>(stage);
        // This is the behaviour inside the clip's asset, not a copy, so the change made next has
        // to be undone in the finally block.
        var outlines = ((MaterialEffect)track.Clips[0].Asset!).behaviour!;
        (outlines.Type, outlines.OutLineRatio) = (EActorMaterialEffect.OutLineWidth, 1.5f);
        try
        {
            stage.Add(track, late, late + 0.5, new MaterialEffect { behaviour = new() { Type = EActorMaterialEffect.OutLineWidth, OutLineRatio = 2 } });
            // The second round shows whether a resume takes the widened outline for the original:
            // the width must stay at 1.5 times the usual one and not grow by the ratio again.
            for (var pause = 0; pause < 2; pause++)
                AssertAfterPause(1.5f);
            // Setting the time goes to the later moment at once, while PassTo alone gets there by
            // way of the first clip's end. Both ways have to bring back the usual width.
            if (jumps)
                stage.Controller.director!.Time = TrackStage.After;
            stage.PassTo(TrackStage.After);
            stage.Stage.Frames(2);
            Assert.Equal(usual, ZGlobalParamsPass.Instance!.GetGlobalCreatureOutlineWidth());
            // Between the clips there is nothing to apply, so a pause here must not bring back the
            // width of the clip that is over.
            AssertAfterPause(1);
            stage.PassTo(late + 0.1f);
            // The second ratio counts from the usual width too: 2 times, not 1.5 × 2 = 3 times.
            AssertAfterPause(2);
        }
        finally
        {
            // The row of MaterialEffectTrack in the table needs a rim light from this clip, which
            // an outline type would not give.
            outlines.Type = EActorMaterialEffect.RimLight;
        }

        // The width is read only after the resume and two more frames, so it is the one applied
        // anew and not a remainder from before the pause.
        void AssertAfterPause(float ratio)
        {
            stage.Controller.Pause();
            stage.Stage.Frames(2);
            stage.Controller.Resume();
            stage.Stage.Frames(2);
            Assert.Equal(usual * ratio, ZGlobalParamsPass.Instance!.GetGlobalCreatureOutlineWidth());
        }
    }

    /// <summary>
    /// Two clips on one track change different fog parameters and overlap from 2.8 to 3. The end of
    /// the first must restore its own parameter only and leave the other's alone.
    /// </summary>
    [Fact]
    public void Of_two_clips_of_fog_each_takes_its_own_away()
    {
        using var stage = new TrackStage();
        var fog = Land.GetPostFogVolume()!;
        // Read before the clips are added, so these are the values that both have to return to.
        var (opacity, falloff) = (fog.fogMaxOpacity.Value, fog.fogHeightFalloff.Value);
        Add(2.6, 3, nameof(fog.fogMaxOpacity), "0.2");
        Add(2.8, 3.4, nameof(fog.fogHeightFalloff), "0.5");
        // At 2.9 both clips run; at 3.1 the opacity is back while the falloff is still 0.5; at 3.5
        // both are back.
        foreach (var (time, seen) in (ReadOnlySpan<(float, (float, float))>)[(2.9f, (0.2f, 0.5f)), (3.1f, (opacity, 0.5f)), (3.5f, (opacity, falloff))])
        {
            stage.PassTo(time);
            Assert.Equal(seen, (fog.fogMaxOpacity.Value, fog.fogHeightFalloff.Value));
        }

        // The parameter is found by its field name and its value is given as text, with ValueType
        // telling how to read it.
        void Add(double start, double end, string what, string value) => stage.Add(Track<EnviromentTrack>(stage), start, end,
            new Enviroment { behaviour = new() { EnvParameters = [new() { ParameterName = what, ValueType = EValueType.FLOAT, Value = value }] } });
    }

    /// <summary>Another track has its weather later, and after it a clip without one.</summary>
    [Fact]
    public void A_scene_has_its_own_weather_or_none()
    {
        using var stage = new TrackStage();
        var volume = Land.Transform.Find("weather")!.Scenode.GetComponent<Volume>()!;
        // The weather comes from the clip that the timeline already has, so both tracks show the
        // same asset.
        var (timeline, weather) = ((TimelineAsset)stage.Controller.director!.Asset!, Track<WeatherTrack>(stage).Clips[0].Asset!);
        var other = new WeatherTrack();
        // The track goes into the timeline asset itself, hence its removal in the finally block;
        // left there, it would stay in the asset after this test.
        timeline.Tracks.Add(other);
        try
        {
            stage.Add(other, 3, 4, weather);
            stage.Add(other, 4, 4.5, new Weather { behaviour = new() });
            var seen = new List<float>();
            foreach (var time in (ReadOnlySpan<float>)[TrackStage.Before, TrackStage.Within, TrackStage.After, 3.5f, 4.2f])
            {
                stage.PassTo(time);
                // A weight that no expected result has. If the scene didn't write the weight in
                // the next frame, 0.7 would be seen and the comparison would fail.
                volume.Weight = 0.7f;
                stage.Stage.Frames(1);
                seen.Add(volume.Weight);
            }
            // In the order of the times: 0 before, 1 within and 0 after the first track's clip,
            // then 1 in the other track's clip at 3.5, and still 1 at 4.2 in the clip whose
            // behaviour is empty.
            Assert.Equal([0, 1, 0, 1, 1], seen);
        }
        finally
        {
            timeline.Tracks.Remove(other);
        }
    }

    static FarshoreEnvInterface Land => FarshoreEnvInterface.instance!;

    /// <summary>
    /// The colour is taken from the renderer's property block and not from its material, so only a
    /// tint set on this renderer counts.
    /// </summary>
    static Color TintOf(Renderer sky)
    {
        var block = new MaterialPropertyBlock();
        sky.GetPropertyBlock(block);
        return block.GetColor("Sky_Color");
    }

    /// <summary>
    /// The stack is updated from the main camera's place before each read; otherwise it could still
    /// hold the blend of an earlier moment. There has to be a main camera.
    /// </summary>
    static T Seen<T>() where T : VolumeComponent
    {
        Volumes.Update(Camera.Main!.Transform, -1);
        return Volumes.Stack.Get<T>();
    }

    /// <summary>
    /// Takes the first output track of the type and throws if the timeline has none.
    /// </summary>
    static T Track<T>(TrackStage stage) where T : TrackAsset => ((TimelineAsset)stage.Controller.director!.Asset!).OutputTracks.OfType<T>().First();
}
