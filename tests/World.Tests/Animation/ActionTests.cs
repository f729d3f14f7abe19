/*
 * Plays actions on a model on a stage and checks them by what can be seen: heights of bones, the
 * name of the current clip and the thing held in the hand. Setting the action info only asks for
 * an action; the clips follow while stage time passes, so each check comes after Pass or Until.
 */
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine;
using World.Tests.Bodies;

namespace World.Tests.Animation;

public class ActionTests
{
    const int Woman = 2, Wave = 1, Sit = 3, Crate = 1;

    [Fact]
    public void People_act_as_long_as_their_clips_and_stand_afterwards() => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman);
        var body = (AnimComp)model.AnimComp!;
        // Bone positions are read below, so the animation must not be culled when nobody looks.
        body.CullingMode = AnimatorCullingMode.AlwaysAnimate;
        var hand = body.Animator!.GetBone(HumanBone.RightHand)!;
        var other = body.Animator.GetBone(HumanBone.LeftHand)!;
        stage.Pass(0.5f);
        // The higher of both hands, so the test does not depend on which one waves.
        var hanging = MathF.Max(hand.Position.Y, other.Position.Y);

        model.SetAttrActionInfo(Wave);
        var highest = 0f;
        // Sampled during the pass, since the hand may be down again at its end.
        stage.Pass(1.6f, () => highest = MathF.Max(highest, MathF.Max(hand.Position.Y, other.Position.Y)));
        Assert.True(highest > hanging + 0.5f, $"a hand rises {highest - hanging} m only");
        Assert.Equal("characters/skeleton/wave", body.ControllerState.baseClipName);
        // By now 2.6 s have passed since the action was set, and it must have cleared itself.
        stage.Pass(1);
        Assert.Equal((EAnimBase.EIdle, false), (body.ControllerState.baseStateEnum, model.GetAttrActionInfoHasAction()));

        // A pose of one moment, again and again, just stands.
        model.SetAttrActionInfo(0, longName: "characters/face/human_def", asWholeCycle: true);
        stage.Pass(0.2f);
        Assert.Equal((true, 0), (model.GetAttrActionInfoHasAction(), model.GetAttrActionInfoTotalTime()));
    });

    [Fact]
    public void Who_sits_gets_up_before_the_next_action() => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman);
        var body = (AnimComp)model.AnimComp!;
        model.SetAttrActionInfo(Sit);
        stage.Pass(1.5f);
        Assert.Equal("characters/resting/sit_loop", body.ControllerState.baseClipName);
        Assert.InRange(body.Animator!.GetBone(HumanBone.LeftFoot)!.Position.Y, 0, 0.15f);
        // For more than one round.
        stage.Pass(5);
        Assert.Equal("characters/resting/sit_loop", body.ControllerState.baseClipName);
        // The new action waits for the getting up: after 0.5 s sit_end still plays, after 1 s the
        // wave.
        model.SetAttrActionInfo(Wave);
        stage.Pass(0.5f);
        Assert.Equal("characters/resting/sit_end", body.ControllerState.baseClipName);
        stage.Pass(0.5f);
        Assert.Equal("characters/skeleton/wave", body.ControllerState.baseClipName);
    });

    /// <summary>Others say how large their things are.</summary>
    [Fact]
    public void Hands_hold_what_belongs_to_an_action_in_a_sound_size_as_long_as_it_goes_on() => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman);
        // The size comes from outside and is limited: a million ends up as a scale of 10.
        model.SetAttrActionInfo(Sit, mountId: Crate, mountSize: 1_000_000);
        stage.Until(() => Held() != null);
        Assert.Equal(10, Held()!.UGo!.Transform.LocalScale.Y, 3);
        model.SetAttrActionInfo(0);
        // Clearing the action also takes the thing out of the hand, though not necessarily at
        // once.
        stage.Until(() => Held() == null);

        // Looked up afresh each time; null as long as nothing is held.
        ZModelScenode? Held() => model.MountComp!.GetModelScenode(EAttrModelType.EModelCMountFree) as ZModelScenode;
    });
}
