/*
 * Puts drops into the server's scene and checks what becomes of them, on the client's model and in
 * the player's bag. The owner sees a drop solid and others see it half transparent; beside her it
 * is picked up, and what still lies about is settled when its time is over. SignIn returns a
 * player who is fully in the scene, so drops can be placed from her position at once. A stepped
 * clock lets one test skip the waiting.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using server::VexorServer.Fights;
using server::VexorServer.World;

namespace Play.Tests.Interactions;

[Collection(nameof(RunningGame))]
public sealed class LootTests
{
    const int Herb = 1016;

    [Fact]
    public void What_belongs_to_others_can_be_seen_through()
    {
        using var world = new LocalWorld();
        var ann = SignIn(world, "ann");
        // Five away, the drop is left lying, so the same one can be shown to ann and, after she
        // has signed out, to ben.
        var loot = new Drop(Herb, ann.Place with { X = ann.Place.X + 5 }, ann);
        ann.Scene.Add(loot);
        AssertShown(world, loot, 1);
        world.SignOut();
        SignIn(world, "ben");
        AssertShown(world, loot, 0.5f);
    }

    [Fact]
    public void Who_stands_beside_it_sees_it_fall_before_it_is_his_and_gets_the_rest_in_the_end()
    {
        var clock = new SteppedClock(new(2027, 1, 1, 0, 24, 0, TimeSpan.Zero));
        using var world = new LocalWorld(new() { Clock = clock });
        var ann = SignIn(world, "ann");
        var loot = new Drop(Herb, ann.Place with { Z = ann.Place.Z - 1, Dir = 0 }, ann);
        ann.Scene.Add(loot);
        // A step of no length runs the scene's logic without letting time pass; the drop must
        // outlast it although ann stands beside it.
        ann.Scene.Step(0);
        Assert.Contains(loot, ann.Scene.Actors);
        world.StepUntil(() => !ann.Scene.Actors.Contains(loot));

        // Not from far away.
        var herbs = ann.Data.ItemPackage.Packages[1].Items[Herb];
        // Read after the first herb was taken, so that one is not counted again below.
        var before = herbs.Count;
        // Both drops are gone after two minutes but just one herb is added, so the distance
        // decides: 25 and 35 lie on either side of the limit.
        foreach (var distance in (float[])[25, 35])
            ann.Scene.Add(new Drop(Herb, ann.Place with { X = ann.Place.X + distance }, ann));
        clock.SkipTo(clock.GetUtcNow().AddMinutes(2));
        ann.Scene.Step(0);
        Assert.Empty(ann.Scene.Actors.OfType<Drop>());
        Assert.Equal(before + 1, herbs.Count);
    }

    [Fact]
    public void What_was_found_is_named_and_the_hungry_eat()
    {
        const int apple = 1001, bag = 1;
        using var world = new LocalWorld();
        var ann = SignIn(world, "ann");
        ann.Scene.Add(new Drop(Herb, ann.Place with { Z = ann.Place.Z - 1, Dir = 0 }, ann));
        // The script gives an empty text until the tips are open and ready, so the wait goes on
        // without touching a view that is not there.
        world.Until(() => Scripts.Eval<string>("local tips = Z.UIMgr.open.tips return tips and tips.isReady and tips.ui.lab_text.text or ''") == "Feverleaf × 1");

        var wolf = ann.Scene.Actors.OfType<Monster>().First();
        // She must be hurt first, or the apple would have nothing to heal; health is read after
        // the blow.
        ann.Suffer(wolf, new(0, 400, 0, 0, [], null), server::Zproto.EDamageSource.Skill, 0, 1, 0, 0, null);
        var (health, apples) = (ann.Health, ann.Data.ItemPackage.Packages[bag].Items[apple].Count);
        world.Until(() => Walker.State == Zproto.EActorState.ActorStateDefault);
        new Walker(world).Tap(VeltEngine.KeyCode.Alpha1);
        world.Until(() => ann.Data.ItemPackage.Packages[bag].Items[apple].Count == apples - 1);
        // At least 100 must come back, but never more than the maximum.
        Assert.InRange(ann.Health, health + 100, ann.MaxHealth);
    }

    static Player SignIn(LocalWorld world, string account)
    {
        var player = world.SignIn(account);
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        return player;
    }

    static void AssertShown(LocalWorld world, Drop loot, float alpha)
    {
        world.Until(() => ZEntityMgr.Instance.GetEntity(loot.Uuid) is { Model.Loaded: true });
        Assert.Equal(alpha, ZModelHelper.GetAlpha(ZEntityMgr.Instance.GetEntity(loot.Uuid)!.Model, EModelRenderMask.BODY, false));
    }
}
