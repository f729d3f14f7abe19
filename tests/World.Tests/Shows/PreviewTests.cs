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

        preview.MessageInvoke(new ActionChange { clip = clip, simpleTime = 1, modelBelongFlags = EModelBelongFlags.ERideModel });
        Assert.Equal(0, Pose(attacker));
        preview.RefreshVehicleModel(mount);
        preview.MessageInvoke(new ActionChange { clip = clip, simpleTime = 1, modelBelongFlags = EModelBelongFlags.ERideModel });
        preview.MessageInvoke(new ActionChange { clip = clip, simpleTime = 0.5f });
        preview.MessageInvoke(new WeaponActionChange { clip = clip, progress = 0.25f, upend = true });
        preview.MessageInvoke(new HurtAction { clip = clip, progress = 0.5f });
        Assert.Equal((1, 0.5f, 1.5f), (Pose(mount), Pose(attacker), Pose(weapon)));
        Assert.All(struck, each => Assert.Equal(1, Pose(each)));

        // What hung nowhere hangs nowhere again.
        var before = preview.GetWeaponCtrlOriginData(false)!;
        preview.MessageInvoke(new WeaponCtrlData { weaponAttach = "arm", offset = Vector3.Up });
        Assert.Equal((attacker.Transform.Find("arm"), Vector3.Up), (weapon.Transform.Parent, weapon.Transform.LocalPosition));
        preview.ResetWeaponCtrlDataChanged(before);
        Assert.Equal((null, Vector3.Zero), (weapon.Transform.Parent, weapon.Transform.LocalPosition));
        preview.RefreshVehicleModel(null);
    }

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
        Assert.Equal(new Vector3(4 * weight, 1, 0), offset.m_Offset);
        Assert.Equal(2 * weight, look.GetRig(1).GetStage<CamrigComposer>()!.m_TrackedObjectOffset.Y);
        preview.MessageInvoke(new CameraShakeChange { reset = true });
        Assert.Equal(4 * weight, offset.m_Offset.Length);
    }

    [Fact]
    public void Effects_over_the_picture_take_their_data_and_end_with_the_preview()
    {
        var (blur, bloom, flicker) = (picture.Add<ZRadialBlurVolume>(), picture.Add<ZBloomVolume>(), picture.Add<ZFlickerVolume>());
        camera.GetComponent<Volume>()!.Profile = picture;
        preview.RefreshChildren();
        var data = new CameraRadialBlurData();
        data.Share.MaskParms = [2.7f, 0.5f, 0.5f, 0.2f, 0.1f];
        preview.MessageInvoke(new CameraRadialBlurChange { enable = true, data = data });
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
        var playable = clip.Made;
        var told = playable.Behaviour<Told>()!;
        told.FXObject = attacker;
        preview.MessageInvoke(new BulletEffect { playable = playable });
        preview.MessageInvoke(new MaterialChangeEffectEx { playable = playable });
        preview.MessageInvoke(new MaterialChangeEffectEx { playable = playable, isAttack = true });
        preview.MessageInvoke(new EffectChangeData { playable = playable, dissolution = new() { power = 0.5f } });
        Assert.Equal((3, 1), (told.Bullets, told.Effects));
        Assert.Equal([.. struck, attacker], told.Bodies);
        var block = new MaterialPropertyBlock();
        renderer.GetPropertyBlock(block, 0);
        Assert.Equal(0.5f, block.GetFloat(Shader.PropertyId("_Dissolution")));
    }

    public sealed class ToldTrack : TrackAsset;

    public sealed class ToldClip : PlayableAsset
    {
        public Playable Made;

        public override Playable CreatePlayable(PlayableGraph g, Scenode owner) => Made = ScriptPlayable.Create(g, new Told());
    }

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
        CurveKey[] still = [new()], way = [new() { OutTangent = 1, InTangent = 1 }, new() { Time = 2, Value = 2, InTangent = 1, OutTangent = 1 }];
        return new(new ClipData { Length = 2, Tracks = [new() { Path = "arm", Kind = TrackKind.Position, Curves = [way, still, still] }] });
    }
}
