/*
 * Checks what the camera manager does as states, templates and effects come and go: switching and
 * returning, blending and cutting, culling masks, screen effects, offsets and impulses. Each test
 * that needs a camera builds its own CameraYard, asks something of the manager and lets frames run
 * with yard.Go. The result is read from the main camera, the eye or the volume profile. Several
 * tests change the loaded templates in place before they start them.
 */
using Halvor.Rendering;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using World.Tests.Movement;
using World.Tests.Physics;
using Zproto;
using static Orvex.ZGame.CameraDefine;
using static Orvex.ZGame.CameraManager;

namespace World.Tests.Cameras;

[Collection(nameof(Yard))]
public class StateTests
{
    const int Rate = 60;

    static CameraManager Camera => CameraYard.Camera;

    [Theory]
    [InlineData(ECameraState.Dialog)]
    [InlineData(ECameraState.Position)]
    [InlineData(ECameraState.MiscSystem)]
    [InlineData(ECameraState.ThreeRD)]
    [InlineData(ECameraState.Cooking)]
    public void The_camera_goes_where_it_is_asked_and_comes_back(ECameraState state)
    {
        using var yard = new CameraYard();
        yard.Go(0.5f, Rate);
        var place = CameraYard.Eye.Position;
        Camera.CameraInvoke(state, true);
        yard.Go(2, Rate);
        // The brain must show the rig that the state machine holds as current, not merely be in
        // the right state.
        Assert.Equal((state, CameraYard.Machine.CurrentCamrig), (Camera.CurrentState, Camera.Brain!.ActiveVirtualCamera));
        Camera.CameraInvoke(state, false);
        yard.Go(2, Rate);
        Assert.Equal(ECameraState.Default, Camera.CurrentState);
        Assert.True(Vector3.Distance(place, CameraYard.Eye.Position) < 0.05f, $"{CameraYard.Eye.Position}, not {place}");
    }

    [Fact]
    public void Lines_fly_past_whoever_dives_on_wings()
    {
        using var yard = new CameraYard();
        Assert.True(Camera.CurVolume!.Profile!.TryGet<ZScreenEffectVolume>(out var lines));
        // The height gives the player room to fall and glide for the seconds that follow.
        ZWorld.Instance.ForceSyncPlayerPos(new(0, Yard.Ground + 150, 0), false, false);
        yard.Go(0.3f, Rate);
        PlayerYard.Press(EEventLocalType.InputFlow);
        yard.Go(0.5f, Rate);
        PlayerYard.Press(EEventLocalType.InputGlide);
        yard.Go(1, Rate);
        // Plain gliding brings no lines; they come only with the input below.
        Assert.False(lines.Active);
        PlayerYard.Input.Move(new(0, -1));
        yard.Go(3, Rate);
        Assert.True(lines is { Active: true, Intensity.Value: > 0.8f });
        yard.Player.PlayerCtrlComp!.ForceSwitchState(EActorState.ActorStateFall);
        // No frame has run since the forced state, so the lines must go at once with the state.
        Assert.False(lines.Active);
    }

    [Fact]
    public void Hiding_the_player_for_a_moment_does_not_end_a_talk()
    {
        using var yard = new CameraYard();
        Camera.SwitchDialogCamera(new(0, Yard.Ground + 1.3f, 2), ids: null);
        yard.Go(0.2f, Rate);
        // This event arrives in the middle of the talk and must not close it; only
        // CloseDialogCamera does.
        ZWorld.Instance.FireWorldEvent(EEventLocalType.PlayerModelLoadSucceed);
        yard.Go(0.2f, Rate);
        Assert.Equal(ECameraState.Dialog, Camera.CurrentState);
        Camera.CloseDialogCamera();
        yard.Go(0.2f, Rate);
        Assert.Equal(ECameraState.Default, Camera.CurrentState);
    }

    [Fact]
    public void Nobody_is_followed_while_whoever_is_named_is_missing()
    {
        using var yard = new CameraYard();
        yard.Meet<NpcEnt>(EEntityType.EntNpc);
        var context = Camera.StateMachineContext!;
        // The type is set once and the uid in each round. Entity 1 is there and 2 is not.
        context.StateData!.EntType.AddUsed(new() { IsUse = true, Value = EEntityType.EntNpc }, 1, 1);
        foreach (var (uid, isThere) in new[] { (1, true), (2, false), (1, true) })
        {
            context.StateData.Uid.AddUsed(new() { IsUse = true, Value = uid }, 1, 1);
            yard.Go(0.1f, Rate);
            // While the named one is missing, both transforms are unbound: the player is not
            // followed in his place. The third round shows that the binding comes back.
            Assert.Equal((isThere, isThere), (context.LookAtTransform.IsBound, context.FollowTransform.IsBound));
        }
    }

    [Fact]
    public void A_timed_shot_ends_and_leaves_no_time_to_the_next()
    {
        using var yard = new CameraYard();
        var shot = (Data_P_ZG_CameraMovementDataField_Config)Camera.GetTemporaryConfigById(ECameraState.Position, 10000)!.DataConfigBaseTemplate!;
        // The first look comes after 0.3 seconds, before the half second is over, and the second
        // after 0.7, when the shot must have ended by itself.
        shot.StateDuration = new() { IsUse = true, Value = 0.5f };
        Camera.CameraInvoke(ECameraState.Position, true, 10000);
        yard.Go(0.3f, Rate);
        Assert.Equal(ECameraState.Position, Camera.CurrentState);
        yard.Go(0.4f, Rate);
        Assert.Equal(ECameraState.Default, Camera.CurrentState);
        // The same state is entered without that template and must outlast two seconds: the half
        // second of the earlier shot may not linger.
        Camera.CameraInvoke(ECameraState.Position, true);
        yard.Go(2, Rate);
        Assert.Equal(ECameraState.Position, Camera.CurrentState);
    }

    [Fact]
    public void What_runs_on_keeps_its_settings_of_the_rig_when_the_camera_returns_to_the_same_state()
    {
        using var yard = new CameraYard();
        // A duration of 100 keeps the template running across the return to Default.
        var wide = Camera.GetTemporaryConfigById(ECameraState.Default, LOGIC_INNER_ROT_SET_ID)!;
        (wide.duration, wide.alertCurve, wide.DataConfigBaseTemplate) = (100, CurveConverter.Approach(1000), null);
        wide.ControlConfigBaseTemplate = new Control_C_CamrigFreeLook_Config { m_Lens = new() { FieldOfView = new() { IsUse = true, Value = 70 } } };
        Camera.ExecuteLogicInnerTemplateById(wide.id);
        yard.Go(0.5f, Rate);
        Camera.ForceToTransit(ECameraState.Default);
        // The rig is spoilt after the state was entered again, so 70 can be seen at the end only
        // if the running template is written to the rig once more.
        CameraYard.Machine.CmFreeLook!.m_Lens.FieldOfView = 20;
        yard.Go(0.5f, Rate);
        Assert.Equal(70, Camera.MainCamera!.FieldOfView, 0.1f);
    }

    [Fact]
    public void A_cut_is_made_once_where_the_rig_would_blend()
    {
        using var yard = new CameraYard();
        yard.Go(0.5f, Rate);
        var entries = Camera.Brain!.m_CustomBlends!.m_CustomBlends;
        // The reference points into the brain's own array, so assigning to it changes the blend in
        // use. If the pair is missing, FindIndex gives -1 and the access throws.
        ref var blend = ref entries[Array.FindIndex(entries, entry => (entry.m_From, entry.m_To) == ("CM FreeLook", "CM Dialog"))].m_Blend;
        var usual = blend;
        blend = new() { m_Style = RigBlendStyle.EaseInOut, m_Time = 1 };
        // The styles are noted after the blend was set, so they include it, and the cut must leave
        // them so.
        var before = Styles();
        Assert.True(Switch(cut: false));
        Camera.CameraInvoke(ECameraState.Dialog, false);
        yard.Go(2, Rate);
        Assert.False(Switch(cut: true));
        yard.Go(0.1f, Rate);
        Assert.Equal(before, Styles());
        // The blend that was there is put back through the same reference.
        blend = usual;

        static RigBlendStyle[] Styles() => [.. Camera.Brain!.m_CustomBlends!.m_CustomBlends.Select(entry => entry.m_Blend.m_Style)];

        bool Switch(bool cut)
        {
            if (cut)
                Camera.StateMachineContext!.DataField.NeedCut.Add(1, 1, new() { IsUse = true, Value = 1 }, new(new(), 0));
            // The value is set both ways, so the blending case does not depend on what was there
            // before.
            Camera.StateMachineContext!.DataField.NeedCut.Value = cut ? 1 : 0;
            Camera.CameraInvoke(ECameraState.Dialog, true);
            // One frame is far shorter than the blend of one second, so a blend that has begun is
            // still under way when it is asked for.
            yard.Go(1f / Rate, Rate);
            return Camera.Brain!.IsBlending;
        }
    }

    [Fact]
    public void Everybody_shows_again_only_what_he_hid()
    {
        using var yard = new CameraYard();
        var camera = Camera.MainCamera!;
        Camera.SetCullingMask(0b1111, ECameraCullingType.Default);
        Camera.CloseCullingMask(0b0100, ECameraCullingType.Photo);
        Camera.CloseCullingMask(0b0001, ECameraCullingType.Cutscene);
        // 1111 without 0100 and 0001 leaves 1010.
        Assert.Equal(0b1010, camera.CullingMask);
        Camera.ResetCullingMask(ECameraCullingType.Photo);
        // Photo gives back only its own bit; the one hidden by Cutscene stays hidden.
        Assert.Equal(0b1110, camera.CullingMask);
        Camera.RefreshCameraCullingMask(true, true);
        Assert.Equal((ZLayerUtils.LAYER_MASK_UI | ZLayerUtils.LAYER_MASK_UNREALSCENE, false), (camera.CullingMask, Camera.ShowUIOnly));
        Camera.RefreshCameraCullingMask(false, false);
        Camera.ResetCullingMask(ECameraCullingType.Cutscene);
        // The mask set at the start has outlasted the time with only the UI and unreal scene
        // layers, and with Cutscene's bit returned it is whole again.
        Assert.Equal(0b1111, camera.CullingMask);
    }

    [Fact]
    public void The_world_comes_back_from_a_flicker_that_was_switched_off_in_the_midst()
    {
        using var yard = new CameraYard();
        var camera = Camera.MainCamera!;
        var before = camera.CullingMask;
        // The flicker's mask is set while its render pass is not active, which is how things stand
        // when a flicker is broken off.
        Camera.SetCullingMask(0b1000, ECameraCullingType.Flicker);
        Assert.False(ZFlickerRenderPass.IsRuntimeActive);
        Camera.UpdateFlicker(false, false, default, default, default, 0, 0, false, false, null);
        Assert.Equal(before, camera.CullingMask);
    }

    [Fact]
    public void Colours_part_for_a_moment()
    {
        using var yard = new CameraYard();
        var profile = Camera.CurVolume!.Profile!;
        Assert.True(profile.TryGet<ZRgbSplitGlitchVolume>(out var split));
        Assert.True(profile.TryGet<ZLensDistortionVolume>(out var lens));
        Camera.BeginRGBSplGli_Flicker(0.3f, 0, 0.2f, 2, 0);
        // The first look falls within the effect and the second, at 0.4 seconds, after it; by then
        // distance, scale and edge must be back at 0, 1 and 0.
        yard.Go(0.2f, Rate);
        Assert.Equal((true, 2, 1), (split.Distance.Value > 0, lens.scale.Value, lens.enableEdge.Value));
        yard.Go(0.2f, Rate);
        Assert.Equal((0, 1, 0), (split.Distance.Value, lens.scale.Value, lens.enableEdge.Value));
    }

    [Fact]
    public void Templates_say_what_is_sharp()
    {
        using var yard = new CameraYard();
        Assert.True(Camera.CurVolume!.Profile!.TryGet<ZDofVolume>(out var dof));
        Camera.SetDofValue(EFrameCtrType.Aperture, 9);
        // While the depth of field is off, a single value is not taken over.
        Assert.False(dof.Active || dof.Aperture.Value == 9);
        var place = Camera.GetTemporaryConfigById(ECameraState.Default, LOGIC_INNER_ROT_SET_ID)!;
        // The same item serves the aperture and all three coordinates, hence the expected point
        // (2, 2, 2).
        var near = new ConfigItem<float> { IsUse = true, Value = 2 };
        place.DataConfigBaseTemplate = new Data_P_ZG_CameraMovementDataField_Config
        {
            DofActive = new() { IsUse = true, Value = true }, DofAperture = near, DofTargetPosX = near, DofTargetPosY = near, DofTargetPosZ = near,
        };
        place.duration = 1;
        place.alertCurve = CurveConverter.Approach(100);
        Camera.ExecuteLogicInnerTemplateById(place.id);
        // Half a second is half the template's duration, so it is read while still running.
        yard.Go(0.5f, Rate);
        // The template does not name a blur type; BokehTarget must follow from the target position
        // or the activation.
        Assert.Equal((true, BlurType.BokehTarget), (dof.Active, dof.blurType.Value));
        Assert.Equal(2, dof.Aperture.Value, 0.01f);
        Assert.True(Vector3.Distance(new(2, 2, 2), dof.focusTargetPos.Value) < 0.01f);
    }

    /// <summary>
    /// The argument is a squared distance: 0.1 is about 0.32 metres, where the body is wholly gone,
    /// and 0.6 about 0.77, where it is whole.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 1)]
    [InlineData(0.3f, 0.8f)]
    [InlineData(0.6f, 0)]
    public void A_body_makes_way_for_the_camera(float squaredDistance, float gone) => Assert.Equal(gone, GetTargetClipValue(squaredDistance), 0.001f);

    [Fact]
    public void A_shift_of_the_picture_ends_with_what_made_it()
    {
        using var yard = new CameraYard();
        yard.Go(0.5f, Rate);
        var place = CameraYard.Eye.Position;
        Camera.SetPhotoOffset(new(0, 0.5f, 0), true);
        yard.Go(0.1f, Rate);
        // The eye moves by exactly the offset, and by nothing once it is switched off.
        Assert.Equal(0.5f, Vector3.Distance(place, CameraYard.Eye.Position), 0.01f);
        Camera.SetPhotoOffset(default, false);
        yard.Go(0.1f, Rate);
        Assert.Equal(0, Vector3.Distance(place, CameraYard.Eye.Position), 0.01f);
    }

    /// <summary>
    /// Velocity 2 times the signal's 0.25 is 0.5 within the radius of 2. At 4 metres, 2 of the 4
    /// metres of dissipation are used up, which leaves half, 0.25; from 6 metres on nothing is
    /// left.
    /// </summary>
    [Theory]
    [InlineData(1, 0.5f)]
    [InlineData(4, 0.25f)]
    [InlineData(8, 0)]
    public void A_blow_is_felt_the_less_the_farther_it_is(float distance, float felt)
    {
        using var yard = new CameraYard();
        yard.Go(0.5f, Rate);
        var (place, rotation) = (CameraYard.Eye.Position, CameraYard.Eye.Rotation);
        var blow = new ImpulseDefinition
        {
            RawSignal = new() { Y = KeyframeCurve.Constant(0, 1, 0.25f), Roll = KeyframeCurve.Constant(0, 1, 5) }, Envelope = new() { SustainTime = 0.5f }, Radius = 2, DissipationDistance = 4,
        };
        // An impulse is made even at 8 metres, where it is not felt.
        Assert.NotNull(Camera.GenerateImpulse(new() { Share = new() { velocity = new(0, 2, 0), impulseDefinition = blow } }, place + new Vector3(distance, 0, 0)));
        yard.Go(0.1f, Rate);
        Assert.Equal(felt, Vector3.Distance(place, CameraYard.Eye.Position), 0.02f);
        // A roll of 5 times velocity 2 is 10 degrees at full strength, which is 20 times the 0.5
        // metres felt there.
        Assert.Equal(20 * felt, Quaternion.Angle(rotation, CameraYard.Eye.Rotation), 1f);
        yard.Go(1, Rate);
        Assert.Equal(0, Vector3.Distance(place, CameraYard.Eye.Position), 0.01f);
    }
}
