/*
 * Plays timelines through a TimelineDirector, steps past the end of their clips and compares the
 * state during a clip with the state after it. Most timelines are put together in code, one is
 * read from JSON. Tests that need a model run on a BodyStage, the one that needs the game's camera
 * in a CameraYard, and the others step the engine with Go. Objects reached through static
 * instances, such as the attacker of a preview, are set before playing and let go at the end.
 */
using Cutscene;
using DAraz;
using Engine.Tests.Content;
using Halvor.Rendering;
using Magic;
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Timeline;
using World.Tests.Bodies;
using World.Tests.Cameras;
using ZResource;
using Volume = VeltEngine.Volume;

namespace World.Tests.Shows;

/// <summary>What the clips of a skill's timeline do to time, the picture, bodies and weapons, and that they undo it.</summary>
public class SkillTimelineTests
{
    /// <summary>
    /// One step is 0.05 seconds, so a clip of one second lasts 20 frames.
    /// </summary>
    const int Rate = 20, Woman = 2;

    static readonly int shine = Shader.PropertyId("_FxRange");

    [Theory]
    [InlineData(0)]
    [InlineData(0.25f)]
    public void Slow_motion_takes_its_time_even_if_all_stands_still(float scale)
    {
        // A scale of 0 is the hard case: a clip that counted scaled time would stop its own clock
        // and never end.
        EngineHost.Start(new HostOptions { Headless = true });
        var clip = new TimeScaleClip();
        (clip.behaviour!.data.Share.TimeScale, clip.behaviour.data.Share.FadeInDuration, clip.behaviour.data.Share.FadeOutDuration) = (scale, 0.2f, 0.2f);
        var track = new TimeScaleTrack { Clips = { new() { Asset = clip, Duration = 1 } } };
        var first = Play();
        var scales = Go(3 * Rate);
        Assert.Equal(scale, scales.Min());
        // The index of the last slowed frame, 18 to 21, shows that the clip took about one second
        // of unscaled time. Sixty frames are played, so there is ample room to see a late end.
        Assert.InRange(scales.FindLastIndex(each => each < 1), Rate - 2, Rate + 1);
        // The graph may be gone or merely stopped; only a director that still plays and still
        // slows time fails.
        Assert.False(first.Graph.IsValid() && first.State == DirectorState.Playing && Time.TimeScale < 1);

        var second = Play();
        // Ten frames are half a second, after the fade-in ends at 0.2 and before the fade-out
        // begins at 0.8, so the scale is exactly the clip's.
        Assert.Equal(scale, Go(Rate / 2)[^1]);
        // Destroyed in the middle of its clip, the director has to give the time scale back within
        // one frame.
        VeltObject.Destroy(second.Scenode);
        Assert.Equal(1, Go(1)[^1]);
        EngineHost.Stop();

        // Each call makes a new director and asset around the same track, so the second run also
        // shows that a clip can be played again.
        TimelineDirector Play()
        {
            var director = new Scenode("skill").AddComponent<TimelineDirector>();
            (director.Asset, director.Wrap) = (new TimelineAsset { Tracks = { track } }, DirectorWrap.None);
            director.Play();
            return director;
        }
    }

    [Fact]
    public void A_timeline_darkens_the_scene_lights_a_body_and_moves_its_sword()
    {
        // A value with # names an entry of objects. The order in tracks_ matters, since the test
        // takes tracks 0, 1 and 2 by index. The effect and action tracks have no check of their
        // own beyond the log staying empty.
        using var content = new ContentFolder(("assets/skill.asset.json", """
            { "class": "TimelineAsset", "tracks_": ["#dark", "#shine", "#hands", "#effects", "#actions"], "objects": {
                "dark": { "class": "DarkSceneColorTrack", "clips_": [{ "Asset": "#night", "Start": 0, "Duration": 1 }] },
                "night": { "class": "DarkSceneColor", "behaviour": { "data": { "Share": { "darkColor": [0, 0, 0.1, 0.8], "darkCurve": [[0, 0.5], [1, 0.5]] } } } },
                "shine": { "class": "MaterialTrack", "clips_": [{ "Asset": "#glow", "Start": 0, "Duration": 1 }] },
                "glow": { "class": "MaterialChange", "behaviour": { "data": { "Share": { "affectRangeFlag": 2, "power": 3 } } } },
                "hands": { "class": "NoCharWeaponCtrlTrack", "clips_": [{ "Asset": "#left", "Start": 0, "Duration": 1 }] },
                "left": { "class": "NoCharWeaponCtrl", "behaviour": { "data": { "Share": { "WeaponMountR": "hand_l_point" } } } },
                "effects": { "class": "EffectTrack", "clips_": [{ "Asset": "#spark", "Start": 0, "Duration": 1 }] },
                "spark": { "class": "Effect", "behaviour": { "data": { "fxpath": "effect/sparks" } } },
                "actions": { "class": "ActionTrack", "clips_": [{ "Asset": "#blow", "Start": 0, "Duration": 1 }] },
                "blow": { "class": "Magic.Action", "behaviour": { "data": { "motion": "blow" } } } } }
            """)).Open();
        var timeline = content.Load<TimelineAsset>("skill")!;
        Assert.Empty(content.Log);
        var (body, right, left) = (new Scenode("body"), Below("hand_r_point"), Below("hand_l_point"));
        right.SetParent(body.Transform);
        left.SetParent(body.Transform);
        var sword = Below("sword_wp_");
        sword.SetParent(right);
        // This offset from the hand must survive the move to the other hand.
        sword.LocalPosition = new(0, 0.5f, 0);
        var (skin, steel) = (Dress(body), Dress(sword.Scenode));
        var volume = new Scenode("volume").AddComponent<Volume>();
        volume.SharedProfile = new VolumeProfile();
        var dark = volume.Profile!.Add<ZDarkSceneVolume>();
        // Switched off at first, so that the clip must switch it on and its end must switch it
        // off.
        dark.Active = false;
        // The weapon clip gets its body and sword through its behaviour, not through a binding,
        // and before Play.
        var weapon = ((NoCharWeaponCtrl)timeline.Tracks[2].Clips[0].Asset!).behaviour!;
        (weapon.RoleObj, weapon.WeaponObj) = (body, sword.Scenode);

        var director = new Scenode("skill").AddComponent<TimelineDirector>();
        (director.Asset, director.Wrap) = (timeline, DirectorWrap.None);
        director.SetBinding(timeline.Tracks[0], volume);
        director.SetBinding(timeline.Tracks[1], body);
        director.Play();
        Go(2);
        // Two frames are 0.1 seconds into the clips. The alpha is darkColor's 0.8 times the
        // curve's constant 0.5, which makes 0.4.
        Assert.Equal((true, new Color(0, 0, 0.1f, 0.4f)), (dark.Active, dark.darkColor.Value));
        // With this affectRangeFlag only the sword takes the power of 3, though the track is bound
        // to the whole body.
        Assert.Equal((0, 3), (skin.GetFloat(shine), steel.GetFloat(shine)));
        Assert.Equal((left, new Vector3(0, 0.5f, 0)), (sword.Parent, sword.LocalPosition));
        // With the two before, this makes 24 frames or 1.2 seconds, past the end of the clips at
        // 1.
        Go(Rate + 2);
        Assert.Equal((false, 0, right), (dark.Active, steel.GetFloat(shine), sword.Parent));
        Assert.Empty(content.Log);

        static Transform Below(string name) => new Scenode(name).Transform;
    }

    [Fact]
    public void The_attacker_of_a_preview_leaves_images_behind() => BodyStage.Run(stage =>
    {
        var model = MagicMessage.Instance.AttackerZModel = stage.Add(Woman);
        // An image that is still loading gives way to the next.
        stage.Finish(ZResLoader.Instance.PreloadObject("tmplets/ghost_go", 1, ZCancelSource.NeverCancelToken));
        // The constant 4 sets how fast images come: one is there after 0.1 seconds, four or five
        // when the clip of one second is over. The lifetime of 10 keeps all of them until they are
        // counted.
        var clip = new GhostClip();
        (clip.behaviour!.data!.Share.speedCurve, clip.behaviour.data.Share.lifeTime) = (KeyframeCurve.Constant(0, 1, 4), 10);
        var director = new Scenode("skill").AddComponent<TimelineDirector>();
        (director.Asset, director.Wrap) = (new TimelineAsset { Tracks = { new GhostTrack { Clips = { new() { Asset = clip, Duration = 1 } } } } }, DirectorWrap.None);
        director.Play();
        stage.Pass(0.1f);
        Assert.Equal(1, model.GetZModelComp<GhostComp>()!.GhostCount);
        stage.Pass(1.5f);
        Assert.InRange(model.GetZModelComp<GhostComp>()!.GhostCount, 4, 5);
        Assert.All(VeltObject.FindAll<ZGhost>(), image => Assert.Equal(1, image.meshRenderer!.SharedMaterial!.GetFloat(Shader.PropertyId("_fadePercent"))));
        // The instance is static, so the model must not stay in it when the stage is gone.
        MagicMessage.Instance.AttackerZModel = null;
    });

    [Fact]
    public void Without_a_volume_of_its_own_a_timeline_changes_the_picture_of_the_game()
    {
        using var yard = new CameraYard();
        Assert.True(CameraYard.Camera.CurVolume!.Profile!.TryGet<ZScreenEffectVolume>(out var lines));
        lines.Active = false;
        // SetBinding is not called here, so the track has to find the volume of the game's camera
        // by itself.
        var director = new Scenode("cutscene").AddComponent<TimelineDirector>();
        (director.Wrap, director.Asset) = (DirectorWrap.None, new TimelineAsset { Tracks = { new ScreenEffectTrack { Clips = { new() { Asset = new ScreenEffectClip(), Duration = 0.5 } } } } });
        director.Play();
        yard.Go(0.2f, 60);
        Assert.True(lines.Active);
        // 0.7 seconds in all, past the clip's 0.5.
        yard.Go(0.5f, 60);
        Assert.False(lines.Active);
    }

    [Fact]
    public void A_preview_shows_the_faces_of_a_skill() => BodyStage.Run(stage =>
    {
        var head = ((ZModelScenode)stage.Add(Woman).HeadComp!.HeadScenode!).UGo!;
        var corner = head.Transform.Find("face/L_Mouth_J")!;
        var still = corner.LocalPosition.Y;
        MagicMessageComponent.Instance.RefreshHead(head.GetComponent<Animator>());
        var (clip, smile) = (new FaceSeqClip(), new ActorFaceData());
        smile.States!.Find(state => state.Layer == EAnimHeadLayerBase.MouthLayer)!.Clips = [new() { ClipName = "as_f_emo_f200-00_m_smile_01", Weight = 1 }];
        // Two faces in one clip: an empty one from 0 and the smile from 0.3. At 0.25 seconds the
        // corner of the mouth must still rest, at 0.75 it must have risen.
        clip.behaviour!.clips = [new() { Data = new() }, new() { StartTime = 0.3, Data = smile }];
        var director = new Scenode("skill").AddComponent<TimelineDirector>();
        director.Asset = new TimelineAsset { Tracks = { new FaceSeqTrack { Clips = { new() { Asset = clip, Duration = 2 } } } } };
        director.Play();
        stage.Pass(0.25f);
        Assert.Equal(still, corner.LocalPosition.Y, 3);
        stage.Pass(0.5f);
        Assert.True(corner.LocalPosition.Y > still + 0.003f);
        MagicMessageComponent.Instance.Release();
    });

    /// <summary>
    /// Returns the very material the renderer is given, so a test can read what a track writes to
    /// it.
    /// </summary>
    static Material Dress(Scenode node)
    {
        var material = new Material(Shader.Find("Velt/Unlit")!);
        node.AddComponent<MeshRenderer>().SharedMaterials = [material];
        return material;
    }

    /// <summary>
    /// Notes the time scale after each step: entry 0 belongs to the first frame, the last entry to
    /// the state now.
    /// </summary>
    static List<float> Go(int frames)
    {
        var scales = new List<float>();
        for (; frames > 0; frames--)
        {
            EngineHost.Step(1f / Rate);
            scales.Add(Time.TimeScale);
        }
        return scales;
    }
}
