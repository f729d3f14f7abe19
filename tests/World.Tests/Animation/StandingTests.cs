/*
 * Puts a standing person on a BodyStage and checks what is laid over the idle pose. The first test
 * builds a floor, a step and a slope from static boxes and compares the foot bones with the height
 * and tilt of the ground below them. The second goes through blinking, looking at a point and
 * letting go of it, and the swing of hair and coat, all on one model, so each part begins with the
 * pose the last one left.
 */
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using World.Tests.Bodies;
using ZPhysx;
using ZPhysx.Velt;

namespace World.Tests.Animation;

/// <summary>What people do while they only stand there.</summary>
public class StandingTests
{
    const int Woman = 2;
    const float Step = 0.12f, Slope = 20;

    [Fact]
    public void Feet_follow_steps_and_slopes() => BodyStage.Run(stage =>
    {
        // The manager and the default scene are set up before Block adds its colliders to the
        // default static body.
        PhysxContext.AddManager<ScenodePhysxManager>();
        PhysxContext.SetDefaultScene(PhysxContext.CreateScene());
        // One high with its middle at -0.5, so the top lies at height 0.
        Block(new(0, -0.5f, 0), new(10, 1, 4));
        // Reaches from x = -1.1 to 0, so the left foot stands on the step and the right one on the
        // floor.
        Block(new(-0.55f, Step / 2, 0), new(1.1f, Step, 2));
        var turn = Quaternion.Euler(-Slope, 0, 0);
        // The middle is moved half a thickness along the tilted normal, so the top face passes
        // exactly through (0, 0, 20).
        Block(new Vector3(0, 0, 20) - turn * new Vector3(0, 0.5f, 0), new(10, 1, 10), turn);

        var (left, right) = Stand(default);
        // The right foot stands at height 0, so its Y is the height of the bone above its sole,
        // and the measure for the other checks.
        var sole = right.Position.Y;
        Assert.InRange(sole, 0.05f, 0.12f);
        Assert.Equal(sole + Step, left.Position.Y, 0.01f);

        (left, right) = Stand(new(0, 0, 20));
        foreach (var foot in new[] { left, right })
        {
            // The ground rises with Z: a foot 0.1 ahead of the middle should stand 0.1 * tan 20,
            // about 0.036, higher.
            Assert.Equal(sole + (foot.Position.Z - 20) * MathF.Tan(Slope * Mathf.Deg2Rad), foot.Position.Y, 0.03f);
            Assert.InRange(Vector3.Angle(foot.Up, turn * Vector3.Up), 0, 12);
        }
        // The default scene is static state that would outlast this test.
        PhysxContext.SetDefaultScene(null);

        (Transform Left, Transform Right) Stand(Vector3 place)
        {
            var model = stage.Add(Woman, place, prepare: model => model.SetAttr(EAttrModelType.EModelAnimIKType, (int)EAnimIKType.EMove));
            model.GetZModelComp<AnimIKComp>()!.Enabled = true;
            var body = (AnimComp)model.AnimComp!;
            body.CullingMode = AnimatorCullingMode.AlwaysAnimate;
            stage.Pass(1.5f);
            return (body.Animator!.GetBone(HumanBone.LeftFoot)!, body.Animator.GetBone(HumanBone.RightFoot)!);
        }
    });

    [Fact]
    public void Heads_follow_a_point_eyes_blink_and_hair_and_coat_come_to_rest() => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman);
        model.GetZModelComp<AnimLookAtComp>()!.Enabled = true;
        stage.Until(() => model.GetZModelComp<AnimLookAtComp>()!.IsLoadFinished);
        var animator = ((AnimComp)model.AnimComp!).Animator!;
        var head = animator.GetBone(HumanBone.Head)!;
        var face = ((ZModelScenode)model.HeadComp!.HeadScenode!).UGo!.Transform.Find("face")!;
        var hair = ((ZModelScenode)model.HairComp!.HairScenode!).UGo!.Transform.Find("hair/HairBack1_J")!;
        Assert.True(((ModelGoComp)model.ModelGoComp!).TryGetAnyTransform("L_CoatBack_J", out var coat));

        // For eight seconds nobody blinks, then once.
        var eye = face.Find("L_Eye_J")!;
        stage.Pass(7, () => Assert.Equal(1, eye.LocalScale.Y, 2));
        var shut = 0;
        // Counts the frames with the eye nearly shut. At sixty a second, 3 to 40 frames are 0.05
        // to 0.67 seconds.
        stage.Pass(2, () => shut += eye.LocalScale.Y < 0.2f ? 1 : 0);
        Assert.InRange(shut, 3, 40);

        var point = new Vector3(1.5f, 1.6f, 1.5f);
        var before = Vector3.Angle(head.Forward, point - head.Position);
        // Head and eyes may share the way; who has no part in it is as free as ever.
        foreach (var isShared in new[] { false, true })
        {
            model.SetAttrLookAtGlobalMode(isShared);
            model.GetZModelComp<AnimLookAtComp>()!.SetLookAt(point, true);
            stage.Pass(1.5f);
            // Both limits are shares of the angle at rest. If that were 45 degrees, the head must
            // come within 27 of the point, and after the reset be at least 36 away again.
            Assert.InRange(Vector3.Angle(head.Forward, point - head.Position), 0, before * 0.6f);
            model.GetZModelComp<AnimLookAtComp>()!.ResetLookAt(false);
            stage.Pass(2);
            Assert.InRange(Vector3.Angle(head.Forward, point - head.Position), before * 0.8f, 180);
        }

        // A start and a stop.
        var (bones, place) = (new[] { hair, coat! }, 0f);
        // The calm pose is taken before the walk, as it is the measure for both the swing and the
        // coming to rest.
        var (calm, swung) = (Array.ConvertAll(bones, bone => bone.LocalRotation), new float[2]);
        // About 24 frames of 0.07 each, a quick walk of some 1.7 that ends at once. The swing is
        // measured after the stop, when the body no longer moves.
        stage.Pass(0.4f, () => model.SetAttrGoPosition(new(0, 0, place += 0.07f)));
        stage.Pass(0.5f, () =>
        {
            for (var i = 0; i < 2; i++)
                swung[i] = MathF.Max(swung[i], Quaternion.Angle(calm[i], bones[i].LocalRotation));
        });
        Assert.All(swung, angle => Assert.InRange(angle, 5, 90));
        stage.Pass(4);
        for (var i = 0; i < 2; i++)
            Assert.InRange(Quaternion.Angle(calm[i], bones[i].LocalRotation), 0, 4);
    });

    static void Block(Vector3 middle, Vector3 size, Quaternion? turn = null) =>
        PhysxContext.GetOrCreateDefaultRigidStatic().AddBoxCollider(size, middle, turn ?? Quaternion.Identity, ZLayerUtils.LAYER_BLOCK, ZLayerUtils.LAYER_BLOCK, false);
}
