/*
 * Checks that a great skill takes over the camera with its animation and gives it back. The test
 * plants a clip and an animator controller in the private fields of ZBattleDataMgr, starts and
 * ends the skill camera, and compares state, culling mask, eye position and the HUD events heard.
 * A skill without show data must leave the mask alone.
 */
using System.Runtime.CompilerServices;
using Data.Tests;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using World.Tests.Physics;
using static Orvex.ZGame.CameraDefine;

namespace World.Tests.Cameras;

/// <summary>Great skills take the camera.</summary>
[Collection(nameof(Yard))]
public sealed class SkillCameraTests
{
    const int Skill = 110101, Unknown = 5;
    const string Clip = "anim/camera/skill/as_camera_skill_start";

    static CameraManager Camera => CameraYard.Camera;

    [Fact]
    public void It_flies_round_the_player_and_comes_back()
    {
        using var yard = new CameraYard();
        var hud = new List<bool>();
        // The handler is kept in a variable because the same one is unregistered at the end.
        var heard = new ZEventHandler<bool>(hud.Add);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.OnHudActive, heard);
        var clip = yard.Load<AnimationClip>(Clip);
        Controller(ZBattleDataMgr.Instance) = yard.Load<AnimatorController>("anim/camera/skill/as_camera_skill_controller");
        // The data is found by kind and id together; Unknown gets no entry.
        Shows(ZBattleDataMgr.Instance)[(EBattleDataType.ESkill, Skill)] = new(new(), Skill, EBattleDataType.ESkill) { CameraAnimationClip = clip };

        yard.Go(0.2f, 60);
        var mask = Camera.MainCamera!.CullingMask;
        Camera.StartBigSkillCamera(Skill);
        yard.Go(0.5f, 60);
        var eye = CameraYard.Eye.Position - yard.Player.GetAttrGoPosition();
        Assert.Equal((ECameraState.Skill, false), (Camera.CurrentState, (Camera.MainCamera.CullingMask & ZLayerUtils.LAYER_MASK_MONSTER) != 0));
        // The eye is measured from the player: about 3.2 metres along Z and 1.5 up.
        Assert.True(MathF.Abs(eye.Z - 3.2f) < 0.8f && MathF.Abs(eye.Y - 1.5f) < 0.1f, $"the camera is at {eye}");
        Camera.EndBigSkillCamera();
        yard.Go(0.5f, 60);
        Assert.Equal((ECameraState.Default, mask), (Camera.CurrentState, Camera.MainCamera.CullingMask));
        // The HUD goes away once and comes back once.
        Assert.Equal([false, true], hud);

        // Without its show the picture stays.
        LoggedErrors.During(() => Camera.StartBigSkillCamera(Unknown));
        Assert.Equal(mask, Camera.MainCamera.CullingMask);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.OnHudActive, heard);
        ZBattleDataMgr.Instance.UnInit();
    }

    /// <summary>
    /// The accessor returns a reference to the private field, so assigning to the call writes the
    /// field. It is bound by name: if the field is renamed, the call fails when run, not when
    /// built.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "cameraAnimatorController_")]
    static extern ref AnimatorController? Controller(ZBattleDataMgr data);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "showDataDict_")]
    static extern ref Dictionary<(EBattleDataType, long), ZShowDataCore> Shows(ZBattleDataMgr data);
}
