/*
 * Lets two clients join hands, walk and part in each of several ways, and checks that both are
 * free again afterwards. The test process plays Maya directly, while Bob's SecondClient is steered
 * by scripts: asked holds the next one to run and told the latest answer. Each round brings both
 * to the same place, waits for the offer and its acceptance, measures how well Bob keeps his place
 * on the way, and then runs one of the ends. Before that, RefuseNonsense tries the server's Pair
 * with requests it has to turn down.
 */
extern alias server;

using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using Play.Tests.Company;
using server::VexorServer.Company;
using server::VexorServer.World;
using VeltEngine;
using Zproto;
using static Play.Tests.Scripts;

namespace Company.Tests;

/// <summary>Two players, each with a client of his own, walk hand in hand.</summary>
[Collection(nameof(RunningGame))]
public sealed class HandInHandTests
{
    /// <summary>On the road through the village, and off it.</summary>
    static readonly Place here = new(400, 47.8f, 434, 90), there = new(380, 50.1f, 434, 90);

    /// <summary>
    /// Accepts the offer when the first button is 402, then answers with x, z and the stage, such
    /// as "408 439 3", or with nothing while the player has no position.
    /// </summary>
    const string Accept = """
        =local deeds = require('play.deeds')
        local button = deeds.buttons[1]
        if button and button.btnId == 402 then deeds.Press(1) end
        local player = Orvex.ZGame.ZEntityMgr.Instance.PlayerEnt
        local place = player and player:GetLocalAttrVirtualPos()
        return place and place.x .. ' ' .. place.z .. ' ' .. require('play.company').stage or ''
        """;

    const string LetGo = "=Orvex.ZInput.PlayerInputController.Instance:CancelMulAction() return ''";

    [Fact]
    public void They_keep_together_until_one_lets_go()
    {
        using var world = new LocalWorld { OnFrame = ZServerTime.Instance.ForceSyncServerTime };
        var player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        using var second = new SecondClient(world, "bob");
        var (asked, told) = (Accept.ReplaceLineEndings(" "), "");
        // Each answer puts Accept back into asked, so that LetGo, once set, is not asked again and
        // again. Line breaks become spaces to keep the script on one line.
        second.Accompany(world, () => asked, answer => (told, asked) = (answer, Accept.ReplaceLineEndings(" ")));
        world.StepUntil(() => world.Server.Players.Count == 2 && world.Server.Players.All(one => one.IsPresent));
        var bob = world.Server.Players.Single(one => one != player);
        var uuid = bob.Uuid;
        // Looked up anew at each use, because Bob's entity may be replaced or missing for a while;
        // the waits therefore match it against a pattern first.
        ZEntity Partner() => ZEntityMgr.Instance.GetEntity(uuid)!;

        RefuseNonsense(player, bob);

        // Each ends it in another way.
        Action[] ends =
        [
            () => new Walker(world).Tap(KeyCode.X),
            () => asked = LetGo,
            () =>
            {
                // Away from those with whom one could talk instead.
                new Walker(world).GoTo(here.X, here.Z);
                Run("require('play.mounts').Call(301)");
                world.Until(() => Walker.Character.GetRideStage() == ERideStage.ERiding, 5);
                new Walker(world).Pass(1.5f);
                Assert.False(IsOffered(), "offered in the saddle");
                Run("require('play.mounts').GetOff()");
                world.Until(() => Walker.Character.GetRideStage() == ERideStage.ERideNone, 5);
            },
            () => bob.Suffer(bob, new(0, bob.MaxHealth * 2, 0, default, [], null), default, 0, 0, 0, 0, null),
            () => bob.Teleport(there),
            () => world.Server.WorldLinks.Single(link => link.Player == bob).Close(),
        ];
        foreach (var end in ends)
        {
            player.Teleport(here);
            // The teleport happens on the server, so the test waits until this client shows the
            // new place and no scene is switching or loading.
            world.Until(() => Walker.Place.X > here.X - 1 && Walker.Place.X < here.X + 1 && !SceneSwitchController.Instance.IsRunning && !StageMgr.Instance.IsLoading);
            new Walker(world).Pass(0.5f);
            bob.Teleport(here with { X = here.X + 1 });
            // The offer counts only once Bob's model is loaded and this client sees him within
            // reach.
            world.Until(() => Partner() is { Model.Loaded: true } partner && (partner.GetLocalAttrVirtualPos() - Walker.Place).Length < 1.2f && IsOffered(), 40);
            Run("require('play.deeds').Press(1)");
            world.Until(() => State(Walker.Character) == EMultActionState.Invited && State(Partner()) == EMultActionState.BeInvited, 5);
            Assert.True(ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Skill));

            var walker = new Walker(world) { Reach = 1 };
            // The largest distance between Bob and the place where he belongs, taken over all
            // frames of the walk.
            float farthest = 0, begun = Time.Now;
            var onFrame = world.OnFrame;
            world.OnFrame = () =>
            {
                // Calls the earlier callback too, which keeps the server time in step; it is put
                // back after the walk.
                onFrame!();
                var (me, my) = (Walker.Character.GetAttrGoPosition(), Walker.Character.GetAttrGoRotation());
                // Bob belongs 0.4 to the side of Maya and 0.6 behind her, turned with her: if she
                // stands unrotated at x 400, z 434, he should be at 400.4, 433.4. The first second
                // is left out while he takes his place, and height does not count.
                if (Time.Now > begun + 1)
                    farthest = MathF.Max(farthest, Level(Partner().GetAttrGoPosition() - me - my * new Vector3(0.4f, 0, -0.6f)));
            };
            walker.GoTo(here.X + 8, here.Z);
            walker.GoTo(here.X + 8, here.Z + 5);
            world.OnFrame = onFrame;
            Assert.InRange(farthest, 0, 0.1f);
            // Compares Bob's own client with the picture of him here: stage 3, and the differences
            // in x and z together below 0.3.
            world.StepUntil(() => told.Split(' ') is [var x, var z, "3"] && MathF.Abs(float.Parse(x) - Partner().GetLocalAttrVirtualPos().X) + MathF.Abs(float.Parse(z) - Partner().GetLocalAttrVirtualPos().Z) < 0.3f);

            end();
            // Who travels is out of sight for a moment.
            world.StepUntil(() => State(Walker.Character) == EMultActionState.Null && Partner() is { } partner && State(partner) == EMultActionState.Null && (end == ends[^1] || told.EndsWith(" 0")));
            // Loading keeps skills back too.
            world.Until(() => !ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Skill), 5);
            // Whatever joining changed must be undone: the controls, Bob's own movement and the
            // radius of Maya's collider.
            Assert.True(Walker.Character.CtrlComp!.Enabled);
            Assert.False(Partner().PureComponents.Get<AttrMoveComponent>().Disabled);
            Assert.Equal(Walker.Character.Model!.GetAttrGoRadius(), Walker.Character.CtrlComp.CharCtrl!.Radius, 0.01f);
        }

        static void RefuseNonsense(Player player, Player bob)
        {
            player.Teleport(here);
            bob.Teleport(here with { X = here.X + 11 });
            // Refused are oneself, somebody 11 away and, once an offer is open, a second one in
            // the other direction.
            Assert.Null(Pair.Ask(player, player.Id));
            Assert.Null(Pair.Ask(player, bob.Id));
            bob.Teleport(here with { X = here.X + 1 });
            var pair = Pair.Ask(player, bob.Id)!;
            Assert.Null(Pair.Ask(bob, player.Id));
            // Neither may the walk begin before Bob accepts, nor may Maya accept her own offer.
            Assert.False(pair.Begin(player, bob.Id) || pair.Accept(player));
            Assert.True(pair.Accept(bob) && pair.Begin(player, bob.Id));
            var place = bob.Place;
            // None of these may move Bob: a place that is not a number, a jump of 4, and a lead
            // given by the one who is led.
            pair.Lead(player, place with { Z = float.NaN }, default);
            pair.Lead(player, place with { X = place.X + 4 }, default);
            pair.Lead(bob, place with { X = place.X + 0.5f }, default);
            Assert.Equal(place, bob.Place);
            // Frees both again, since the rounds that follow begin with an offer of their own.
            pair.End();
        }

        static bool IsOffered() => Eval<int>("local b = require('play.deeds').buttons[1] return b and b.btnId or 0") == 401;

        // Leaves out the height, so that a slope does not count as distance.
        static float Level(Vector3 way) => new Vector2(way.X, way.Z).Length;

        static EMultActionState State(ZEntity entity) => (EMultActionState)entity.GetAttr<int>(EAttrLocalType.EMultiActionState);
    }
}
