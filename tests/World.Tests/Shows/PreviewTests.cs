/*
 * Sends the preview the messages that clips send, or plays clips on a timeline, and reads the
 * outcome off actors, camera and volume. The constructor starts a headless engine and builds an
 * attacker, three defenders and a camera rig; RefreshChildren then makes the preview look for
 * them, so it comes before the messages that need them. The preview is one shared instance, so
 * Dispose releases it before the engine stops. Poses are measured by the X of a body's arm, which
 * Moving drives at one metre a second.
 */
using Halvor.Rendering;
using Magic;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Camrig;
using VeltEngine.Timeline;
using Volume = VeltEngine.Volume;

namespace World.Tests.Shows;

/// <summary>What clips tell is shown on the actors and in the camera of a scene made for looking at a skill.</summary>
public sealed class PreviewTests : IDisposable
{
    readonly MagicMessageComponent preview = MagicMessageComponent.Instance;
    readonly Scenode attacker;
    readonly Scenode[] struck;
    readonly Camera camera;
    readonly CamrigCameraOffset offset;
    readonly CamrigFreeLook look;
    readonly VolumeProfile picture = new();

    public PreviewTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        (attacker, struck) = (Actor("attacker"), [Actor("first"), Actor("second"), Actor("third")]);
        // RefreshChildren takes no arguments, so names, tag and nesting of these nodes are what
        // the preview can go by. Renaming one here could leave it without its defenders or its
        // camera.
        var defenders = new Scenode("defender");
        foreach (var each in struck)
            each.Transform.SetParent(defenders.Transform);
        var rig = new Scenode("rig").Transform;
        var eye = Below(rig, "eye");
        eye.Tag = "MainCamera";
        camera = eye.AddComponent<Camera>();
        eye.AddComponent<Volume>().SharedProfile = picture;
        var free = Below(Below(rig, "CM").Transform, "CM FreeLook");
        (look, offset) = (free.AddComponent<CamrigFreeLook>(), free.AddComponent<CamrigCameraOffset>());
    }

    public void Dispose()
    {
        preview.Release();
        EngineHost.Stop();
    }

    [Fact]
    public void Clips_pose_whom_they_are_meant_for()
    {
        preview.Init("attacker", null, null);
        preview.RefreshChildren();
        Assert.Equal(struck, preview.Defenders);
        var (clip, weapon, mount) = (Moving(), Actor("sword"), Actor("mount"));
        preview.RefreshWeapon(weapon, false);

        // Without a mount, a clip for the ride model must not fall to the attacker instead.
        preview.MessageInvoke(new ActionChange { clip = clip, simpleTime = 1, modelBelongFlags = EModelBelongFlags.ERideModel });
        Assert.Equal(0, Pose(attacker));
        preview.RefreshVehicleModel(mount);
        preview.MessageInvoke(new ActionChange { clip = clip, simpleTime = 1, modelBelongFlags = EModelBelongFlags.ERideModel });
        preview.MessageInvoke(new ActionChange { clip = clip, simpleTime = 0.5f });
        // Upended, a quarter of the way becomes three quarters: 0.75 * 2 s = 1.5 m on the arm. For
        // the defenders below, half of the way gives 1 m.
        preview.MessageInvoke(new WeaponActionChange { clip = clip, progress = 0.25f, upend = true });
        preview.MessageInvoke(new HurtAction { clip = clip, progress = 0.5f });
        Assert.Equal((1, 0.5f, 1.5f), (Pose(mount), Pose(attacker), Pose(weapon)));
        Assert.All(struck, each => Assert.Equal(1, Pose(each)));

        // What hung nowhere hangs nowhere again.
        var before = preview.GetWeaponCtrlOriginData(false)!;
        // The state was taken ahead of this message on purpose: the reset returns the weapon to
        // what it holds, no parent and position zero.
        preview.MessageInvoke(new WeaponCtrlData { weaponAttach = "arm", offset = Vector3.Up });
        Assert.Equal((attacker.Transform.Find("arm"), Vector3.Up), (weapon.Transform.Parent, weapon.Transform.LocalPosition));
        preview.ResetWeaponCtrlDataChanged(before);
        Assert.Equal((null, Vector3.Zero), (weapon.Transform.Parent, weapon.Transform.LocalPosition));
        preview.RefreshVehicleModel(null);
    }

    /// <summary>
    /// With 0.5 s of fading at both ends of 2 s, the weight is 0.25 / 0.5 = 0.5 at first, 1 in the
    /// middle, (2 - 1.75) / 0.5 = 0.5 near the end and 0 at the end.
    /// </summary>
    [Theory]
    [InlineData(0.25, 0.5f)]
    [InlineData(1, 1)]
    [InlineData(1.75, 0.5f)]
    [InlineData(2, 0)]
    public void Shakes_and_offsets_of_the_camera_add_up(double time, float weight)
    {
        preview.RefreshChildren();
        var way = new CameraOffsetData();
        (way.Share.cameraOffset, way.Share.lookOffset, way.Share.fadeInTime, way.Share.fadeOutTime) = (new(4, 0, 0), new(0, 2, 0), 0.5f, 0.5f);
        preview.MessageInvoke(new CameraShakeChange { offsetPos = Vector3.Up });
        preview.MessageInvoke(new CameraOffsetChange { data = way, localTime = time, duration = 2 });
        // X comes from the offset and Y from the shake, on different axes so that one message
        // overwriting the other would show.
        Assert.Equal(new Vector3(4 * weight, 1, 0), offset.m_Offset);
        Assert.Equal(2 * weight, look.GetRig(1).GetStage<CamrigComposer>()!.m_TrackedObjectOffset.Y);
        preview.MessageInvoke(new CameraShakeChange { reset = true });
        Assert.Equal(4 * weight, offset.m_Offset.Length);
    }

    [Fact]
    public void Effects_over_the_picture_take_their_data_and_end_with_the_preview()
    {
        var (blur, bloom, flicker) = (picture.Add<ZRadialBlurVolume>(), picture.Add<ZBloomVolume>(), picture.Add<ZFlickerVolume>());
        // The volume gets the very profile whose components are kept above, so that what the
        // preview changes can be read from them.
        camera.GetComponent<Volume>()!.Profile = picture;
        preview.RefreshChildren();
        var data = new CameraRadialBlurData();
        // The first of the five numbers ends up as the mask type, 2.7 cut to 2, and the other four
        // as the vector.
        data.Share.MaskParms = [2.7f, 0.5f, 0.5f, 0.2f, 0.1f];
        preview.MessageInvoke(new CameraRadialBlurChange { enable = true, data = data });
        // This message does not set enable, so the intensity arrives while the effect stays off.
        preview.MessageInvoke(new CameraBloomChange { intensity = 3, threshold = 2 });
        Assert.Equal((2, new Vector4(0.5f, 0.5f, 0.2f, 0.1f)), ((int)blur.MaskType.Value, blur.MaskParms.Value));
        Assert.Equal((true, false, 3), (blur.Active, bloom.Active, bloom.intensity.Value));
        // This one is not in the profile.
        preview.MessageInvoke(new CameraMotionBlurChange { enable = true, data = new() });
        preview.MessageInvoke(new CameraFlickerChange { enable = true, data = new() });
        Assert.True(flicker.Active);
        preview.Release();
        Assert.False(blur.Active || flicker.Active);
        Assert.Empty(preview.Defenders);
    }

    [Fact]
    public void Clips_that_do_the_work_themselves_are_told_on_what()
    {
        preview.RefreshChildren();
        var renderer = attacker.AddComponent<MeshRenderer>();
        renderer.SharedMaterials = [new Material(Shader.Find("Velt/Unlit")!)];
        var (clip, director) = (new ToldClip(), new Scenode("skill").AddComponent<TimelineDirector>());
        director.Asset = new TimelineAsset { Tracks = { new ToldTrack { Clips = { new() { Asset = clip, Duration = 1 } } } } };
        director.Play();
        // Made is filled when the timeline's playables are created, so it is read after Play and
        // not before.
        var playable = clip.Made;
        var told = playable.Behaviour<Told>()!;
        // The dissolve below ends up on the renderer of what the behaviour holds as FXObject; with
        // the attacker there, the test can read it from his block.
        told.FXObject = attacker;
        preview.MessageInvoke(new BulletEffect { playable = playable });
        preview.MessageInvoke(new MaterialChangeEffectEx { playable = playable });
        // isAttack turns the change to the attacker; the message before went to the three
        // defenders, and Bodies keeps that order.
        preview.MessageInvoke(new MaterialChangeEffectEx { playable = playable, isAttack = true });
        preview.MessageInvoke(new EffectChangeData { playable = playable, dissolution = new() { power = 0.5f } });
        preview.MessageInvoke(new HurtEffect { playable = playable });
        Assert.Equal((3, 2), (told.Bullets, told.Effects));
        Assert.Equal([.. struck, attacker], told.Bodies);
        var block = new MaterialPropertyBlock();
        renderer.GetPropertyBlock(block, 0);
        Assert.Equal(0.5f, block.GetFloat(Shader.PropertyId("_Dissolution")));
    }

    [Fact]
    public void A_timeline_shows_what_its_clips_carry_and_undoes_it()
    {
        var (sword, arm, skin) = (Actor("sword"), attacker.Transform.Find("arm")!, new Material(Shader.Find("Velt/Unlit")!));
        struck[1].AddComponent<MeshRenderer>().SharedMaterials = [skin];
        Below(attacker.Transform, "Root_J");
        var (action, pose, hands, glow) = (new Magic.Action(), new WeaponAction(), new WeaponCtrl(), new DefendMaterialChange());
        var (effect, view, walk) = (new MultiEffectClip(), new CameraFov(), new ScriptAnimClip());
        // Half a second as it was made, then twice as fast.
        (action.behaviour!.action, action.behaviour.hasTimeSpeed, action.behaviour.timeSpeedPairs) = (Moving(), true, [new() { time = 0.5f, speed = 2 }]);
        pose.behaviour!.action = Moving();
        (hands.behaviour!.data!.Share.WeaponMountR, hands.behaviour.data.Share.WeaponMountOffsetR) = (["back", "arm"], [0, 0, 0, 0, 3, 0]);
        (glow.behaviour!.data!.Share.affectRangeFlag, glow.behaviour.data.Share.power) = (1, 3);
        (effect.behaviour!.DragFXScenode, effect.behaviour.BindObj, effect.behaviour.childData!.attach, effect.behaviour.childData.Share.offset) = (new("spark"), attacker, "arm", Vector3.Up);
        (view.behaviour!.data!.Share.viewField, walk.behaviour!.data!.Share.EndPos) = (30, new(0, 0, 4));
        var director = new Scenode("skill").AddComponent<TimelineDirector>();
        (director.Wrap, director.Asset) = (DirectorWrap.None, new TimelineAsset
        {
            Tracks =
            {
                On<ActionTrack>(action), On<WeaponActionTrack>(pose), On<WeaponCtrlTrack>(hands), On<DefendMaterialTrack>(glow), On<MultiEffectTrack>(effect), On<CameraFovTrack>(view),
                On<ScriptAnimTrack>(walk),
            },
        });

        // Without actors there is nothing to look at.
        director.Play();
        Go(5);
        Assert.Equal((0, 0), (Pose(attacker), arm.ChildCount));
        director.Stop();

        preview.RefreshChildren();
        preview.RefreshWeapon(sword, false);
        // Starts the count of frames again at zero after the run without actors.
        director.Time = 0;
        director.Play();
        // The first step shows time 0, so sixteen steps of 0.05 s end at 0.75. The action is then
        // at 0.5 + 0.25 * 2 = 1 s, the weapon at 0.75 * 2 = 1.5 s, and the walk at 0.75 * 4 = 3 m.
        Go(16);
        Assert.Equal(1, Pose(attacker), 4);
        Assert.Equal(1.5f, Pose(sword), 4);
        // The attacker has no node called back, so the second mount counts, together with the
        // second three of the six offsets: (0, 3, 0).
        Assert.Equal((arm, new Vector3(0, 3, 0)), (sword.Transform.Parent, sword.Transform.LocalPosition));
        var spark = effect.behaviour!.FXObject!;
        Assert.Equal((arm, Vector3.Up), (spark.Transform.Parent, spark.Transform.LocalPosition));
        Assert.Equal((3, 30), (skin.GetFloat(Shader.PropertyId("_FxRange")), look.m_Lens.FieldOfView));
        Assert.Equal(3, attacker.Transform.Find("Root_J")!.LocalPosition.Z, 4);
        // Ten more frames pass the end of the one-second clips, and with DirectorWrap.None nothing
        // holds their last state.
        Go(10);
        Assert.Null(sword.Transform.Parent);
        Assert.Equal((Vector3.Zero, false), (sword.Transform.LocalPosition, (bool)spark));
        Assert.Equal((0, preview.OriFov), (skin.GetFloat(Shader.PropertyId("_FxRange")), look.m_Lens.FieldOfView));

        static void Go(int frames)
        {
            for (; frames > 0; frames--)
                EngineHost.Step(0.05f);
        }
    }

    [Fact]
    public void A_shake_goes_there_and_back_and_to_the_other_side()
    {
        preview.RefreshChildren();
        // isRandom is off to make the places predictable, and a shake of 100 moves the camera by
        // 1.
        var shake = new CameraShake();
        (shake.behaviour!.data!.Share.shakeDetla, shake.behaviour.data.Share.isRandom, shake.behaviour.data.Share.fps) = (new(100, 0, 0), false, 4);
        var director = new Scenode("skill").AddComponent<TimelineDirector>();
        (director.Wrap, director.Asset) = (DirectorWrap.None, new TimelineAsset { Tracks = { On<CameraTrack>(shake, 2) } });
        director.Play();
        var places = new List<float>();
        // Twenty steps of 0.125 s make 2.5 s, beyond the 2 s clip, so the way back to zero is
        // seen. A place held over several frames is noted once.
        for (var frame = 0; frame < 20; frame++)
        {
            EngineHost.Step(0.125f);
            if (places.Count == 0 || places[^1] != offset.m_Offset.X)
                places.Add(offset.m_Offset.X);
        }
        Assert.Equal([0, 1, 0, -1, 0, 1, 0], places);
    }

    static TrackAsset On<T>(PlayableAsset clip, double seconds = 1) where T : TrackAsset, new() => new T { Clips = { new() { Asset = clip, Duration = seconds } } };

    public sealed class ToldTrack : TrackAsset;

    public sealed class ToldClip : PlayableAsset
    {
        public Playable Made;

        public override Playable CreatePlayable(PlayableGraph g, Scenode owner) => Made = ScriptPlayable.Create(g, new Told());
    }

    /// <summary>
    /// Plays the part of a clip that does its own work: it counts or notes the calls the preview
    /// makes through the three interfaces.
    /// </summary>
    public sealed class Told : PlayableBehaviour, IBulletClip, IMaterialClip, IEffectClip
    {
        public int Bullets, Effects;
        public List<Scenode> Bodies = [];

        public Scenode? FXObject { get; set; }

        public void UpdateEffect() => Effects++;
        public void UpdateProgress() => Bullets++;
        public void DestroyBulletImmediate() => Bullets = 0;
        public void OverrideMaterialPropertyBlock(MaterialChangeEffectEx change, Scenode target, Material?[] worn) => Bodies.Add(target);
    }

    static Scenode Below(Transform parent, string name)
    {
        var node = new Scenode(name);
        node.Transform.SetParent(parent);
        return node;
    }

    static Scenode Actor(string name)
    {
        var body = new Scenode(name);
        Below(body.Transform, "arm");
        return body;
    }

    static float Pose(Scenode body) => body.Transform.Find("arm")!.LocalPosition.X;

    /// <summary>In two seconds the arm goes two metres.</summary>
    static AnimationClip Moving()
    {
        // A single key holds at zero. The tangents of the other curve are 1, the slope from 0 to 2
        // m in 2 s, so it is a straight line and X in metres equals the time in seconds.
        CurveKey[] still = [new()], way = [new() { OutTangent = 1, InTangent = 1 }, new() { Time = 2, Value = 2, InTangent = 1, OutTangent = 1 }];
        return new(new ClipData { Length = 2, Tracks = [new() { Path = "arm", Kind = TrackKind.Position, Curves = [way, still, still] }] });
    }
}
