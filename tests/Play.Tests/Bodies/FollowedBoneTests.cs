/*
 * Checks how binders follow bones and scene objects through binding, release, movement and
 * destruction. The first test binds and releases two bones of the player's body before and after a
 * teleport, and measures the garbage of the second time. The second moves a plain scenode and
 * shows when a binder takes over its place: at once when it is added, afterwards only with a step
 * of the engine.
 */
using Orvex;
using Orvex.ZGame;
using VeltEngine;

namespace Play.Tests.Bodies;

[Collection(nameof(RunningGame))]
public sealed class FollowedBoneTests
{
    const string Hand = "ap_r_weapon01_point", Chest = "dp_chest_mount01_point";

    /// <summary>As effects do in a fight.</summary>
    [Fact]
    public void Who_comes_and_goes_sees_where_the_bone_is_and_leaves_no_garbage()
    {
        using var world = new LocalWorld();
        var player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.Character.Model is { Loaded: true });
        var body = Walker.Character.Model!.ModelGoComp!;
        BoneTransformBinder hand = default, chest = default;
        // Once before measuring, so that whatever is set up on first use does not count as garbage
        // below.
        Follow();
        player.Teleport(player.Place with { X = player.Place.X + 20 });
        var start = Walker.Place;
        // The teleport goes 20 along X, so more than 10 tells the new place from the old one.
        world.Until(() => (Walker.Place - start).Length > 10 && !SceneSwitchController.Instance.IsRunning && Walker.Character.Model is { Loaded: true });
        Assert.Equal(0, Garbage.Of(Follow));

        body.TryBindTransform(Hand, ref hand);
        // Binding takes effect only in a later step, so the place may be read only after the wait
        // below.
        Assert.False(hand.IsBound);
        world.StepUntil(() => hand.IsBound);
        Assert.InRange((hand.Position - Walker.Place).Length, 0, 3);

        void Follow()
        {
            body.TryBindTransform(Hand, ref hand);
            body.TryBindTransform(Chest, ref chest);
            body.UnBindTransform(Hand, ref hand);
            body.UnBindTransform(Chest, ref chest);
        }
    }

    [Fact]
    public void A_thing_of_the_scene_is_followed_like_a_bone()
    {
        var thing = new Scenode("thing");
        var source = thing.AddComponent<ZBoneTransformMono>();
        BoneTransformBinder binder = default;
        source.Add(ref binder);
        MoveTo(1);
        Assert.Equal(0, binder.Position.X);
        EngineHost.Step(0.02f);
        Assert.Equal(1, binder.Position.X);

        source.Remove(ref binder);
        MoveTo(2);
        EngineHost.Step(0.02f);
        source.Add(ref binder);
        // No step in between: adding takes the present place, though the thing moved while nobody
        // followed it.
        Assert.Equal(2, binder.Position.X);

        VeltObject.Destroy(thing);
        EngineHost.Step(0.02f);
        // After the thing is destroyed the binder is no longer bound but keeps the last place it
        // saw.
        Assert.Equal((false, 2), (binder.IsBound, binder.Position.X));

        void MoveTo(float x) => thing.Transform.Position = new(x, 0, 0);
    }
}
