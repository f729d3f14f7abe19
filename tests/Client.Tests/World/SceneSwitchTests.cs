/*
 * Puts the player through changes of scene and place, broken connections and other characters'
 * comings and goings, and checks that client and server agree in the end. Enter signs "ada" in and
 * waits until both sides have her in the world. A test then asks for a change as the client,
 * orders it as the server or teleports, and steps frames until the switch is over. AssertIsAt
 * compares the two sides at that moment and does not wait, so a wait has to come before it.
 */
extern alias server;

using Data.Tests;
using Orvex;
using Orvex.Streaming;
using Orvex.Streaming.Quarn;
using Orvex.ZGame;
using Orvex.ZInput;
using server::VexorServer.World;
using VeltEngine;
using Zproto;
using EStageType = Orvex.EStageType;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class SceneSwitchTests(RunningGame game)
{
    const int LoginScene = 1, FirstScene = 101, SecondScene = 102;

    /// <summary>
    /// Also true before a requested switch has begun, so waits join it to a condition on the player
    /// or first wait for the switch to start.
    /// </summary>
    static bool IsIdle => !SceneSwitchController.Instance.IsRunning;

    /// <summary>
    /// The last check stands outside the using block, because disposing the world is what brings
    /// the client back to the sign-in scene and removes its player. Nothing is stepped in between,
    /// so the return must be complete when Dispose ends.
    /// </summary>
    [Fact]
    public void The_start_leads_to_the_scene_of_the_sign_in_and_signing_in_into_the_world()
    {
        game.Until(() => IsIdle);
        Assert.Equal((LoginScene, 0, EStageType.Login), (SceneMgr.Instance.SceneId, SceneMgr.Instance.ToSceneId, StageMgr.Instance.CurrentStage!.Stage));
        using (var world = new LocalWorld())
        {
            var player = Enter(world);
            Assert.Equal(EStageType.Wild, StageMgr.Instance.CurrentStage.Stage);
            Assert.True(TerrainsMgr.Instance.HasTerrainTiles && StreamingManager.Instance is { CanUpdate: true, ActiveScene: not null } && StreamingQuarnResourceCache.LoadedCount > 30);
            AssertIsAt(player, FirstScene);
        }
        Assert.Equal((LoginScene, true), (SceneMgr.Instance.SceneId, ZEntityMgr.Instance.PlayerEnt == null));
    }

    /// <summary>Through the second scene and back, by the client's wish and by the server's order, and to places within a scene.</summary>
    [Fact]
    public void The_player_travels_and_leaves_nothing_behind()
    {
        using var world = new LocalWorld();
        var player = Enter(world);
        // Holds, for each round, how many entities the client has and how many the server shows to
        // the player. The second and third round are compared; the first is left out, so that
        // things made once do not count as left behind.
        var counts = new List<(int, int)>();
        for (var round = 0; round < 3; round++)
        {
            SceneSwitchController.Instance.ClientReqSwitchSceneByTransfer(SecondScene, 2, 0, (int)EUserTransferType.EUserTransferTypePivot);
            world.StepUntil(() => IsIdle && player.IsInScene);
            AssertIsAt(player, SecondScene);

            var place = player.Place;
            // Both distances are taken from the same starting place: from X 100 the player goes to
            // 105 and then to 160. The camera test below treats 5 as near and 60 as far away.
            foreach (var distance in new[] { 5, 60 })
            {
                player.Teleport(place with { X = place.X + distance });
                // Waits for the teleport to begin, as the wait for idleness would otherwise pass
                // before it.
                world.StepUntil(() => SceneSwitchController.Instance.IsTeleportSwitching);
                world.StepUntil(() => IsIdle);
                AssertIsAt(player, SecondScene);
            }

            player.Order(FirstScene);
            world.StepUntil(() => player.Scene.Id == FirstScene);
            // Everything the server shows must have its entity before the counting, or the rounds
            // would differ by whatever is still on its way.
            world.StepUntil(() => IsIdle && player.IsInScene && player.Seen.All(uuid => ZEntityMgr.Instance.GetEntity(uuid) != null));
            AssertIsAt(player, FirstScene);
            counts.Add((ZEntityMgr.Instance.EntityDict.Count, player.Seen.Count));
        }
        Assert.Equal(counts[1], counts[2]);
    }

    /// <summary>Whenever the connection breaks, the player ends in the scene that the server has him in.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_change_of_scene_survives_a_cut_connection(bool isServerForgetful)
    {
        using var world = new LocalWorld();
        var player = Enter(world);
        // From the request over the loading screen and the loading to the last frames.
        foreach (var frames in new[] { 0, 3, 20, 80, 200, 400 })
        {
            // Chosen from the scene the client is in now, since a cut may have left the player in
            // either. This way a round asks for a real change.
            var to = SceneMgr.Instance.SceneId == FirstScene ? SecondScene : FirstScene;
            SceneSwitchController.Instance.ClientReqSwitchSceneByTransfer(to, 0, 0, 0);
            var left = frames;
            // The old value is compared: 0 ends at the first check, 3 at the fourth.
            world.StepUntil(() => left-- <= 0);
            if (isServerForgetful)
                player.Forget();
            // Walks over a copy, because closing a link may change the collection.
            foreach (var link in world.Server.WorldLinks.ToList())
                link.Close();
            // The goal is the scene the server has and not the one asked for, because a request
            // cut off early may never have reached it.
            world.StepUntil(() => IsIdle && player.IsPresent && SceneMgr.Instance.SceneId == player.Scene.Id);
            AssertIsAt(player, player.Scene.Id);
        }
    }

    /// <summary>Over a new connection the report overtakes the word on who has connected.</summary>
    [Fact]
    public void Who_has_loaded_before_the_server_knows_him_arrives()
    {
        using var world = new LocalWorld();
        var player = world.SignIn("ada");
        world.StepUntil(() => player.Session != null);
        var (link, strange) = (player.Session!.Link!, 10);
        // Once the client has loaded, the link has no player for ten frames and then gets him
        // back. The countdown stands behind the &&, so it does not run in other states.
        world.OnFrame = () => link.Player = StageMgr.Instance.SwitchStage == ESwitchState.ESwitchingLoaded && strange-- > 0 ? null : player;
        world.StepUntil(() => player.IsInScene && IsIdle);
        // Proves that the loaded state was met and the link was without a player at least once;
        // otherwise the test would pass without trying anything.
        Assert.True(strange < 10);
        AssertIsAt(player, FirstScene);
    }

    [Fact]
    public void The_camera_stands_behind_the_player_when_the_new_place_is_first_seen()
    {
        using var world = new LocalWorld();
        var player = Enter(world);
        // The directions 90 and 200 differ from each other, so a camera that kept its old
        // direction would be found out.
        foreach (var (where, go) in new (string, Action)[]
        {
            ("another land", () => player.Order(SecondScene)),
            ("far away", () => player.Teleport(player.Place with { X = player.Place.X + 60, Dir = 90 })),
            ("near", () => player.Teleport(player.Place with { X = player.Place.X + 5, Dir = 200 })),
            ("home", () => player.Order(FirstScene)),
        })
        {
            go();
            world.StepUntil(() => !IsIdle);
            // Ends with the first sight of the place, which may come before the switch is over:
            // the loading screen is gone and the stage has settled.
            world.StepUntil(() => IsIdle || !SceneSwitchController.Instance.IsShowLoadingUI && StageMgr.Instance.SwitchStage == ESwitchState.ENone);
            for (var frame = 0; frame < 5; frame++)
            {
                var (body, eye) = (ZEntityMgr.Instance.PlayerEnt!.Model!.ModelGoComp!, CameraManager.Instance.MainCamTrans!);
                // The eye must be within 8 metres and look the way the body does: a dot product
                // above 0.8 allows about 37 degrees between them.
                Assert.True((body.Position - eye.Position).Length < 8 && Vector3.Dot(eye.Forward, body.Rotation * Vector3.Forward) > 0.8f, $"{where}, frame {frame}: {eye.Position} for {body.Position}");
                // One check fails and the next succeeds, which moves the game on between two
                // looks.
                var left = 1;
                world.StepUntil(() => left-- <= 0);
            }
        }
    }

    /// <summary>
    /// Scripts and the server ask for places at any moment, also while the player is on the way to another. SCENE_CHANGES=1000 asks as often.
    /// </summary>
    [Fact]
    public void Whatever_is_asked_for_on_the_way_the_player_arrives()
    {
        var left = int.Parse(Environment.GetEnvironmentVariable("SCENE_CHANGES") ?? "18");
        using var world = new LocalWorld();
        var player = Enter(world);
        // The fixed seed asks for the same changes in the same order on each run, so a failure can
        // be repeated.
        var random = new Random(11);
        while (left > 0)
        {
            // Asks at least once, and after each time once more with a chance of one in three,
            // while the earlier request may still be under way. The inner loop does not look at
            // left, which can therefore fall below zero.
            for (var asked = 0; asked == 0 || random.Next(3) == 0; asked++)
            {
                Ask();
                left--;
                var frames = random.Next(300);
                world.StepUntil(() => frames-- <= 0);
            }
            world.StepUntil(() => IsIdle && player.IsPresent && SceneMgr.Instance.SceneId == player.Scene.Id);
            // The jump that follows shows that the player obeys the keys again. Whoever has
            // arrived in the water is not in the default state and passes the first wait at once.
            Assert.Equal(ESwitchState.ENone, StageMgr.Instance.SwitchStage);
            // A wall may be in the way, but nothing is above.
            Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.Space, 0, 0));
            world.StepUntil(() => Walker.State != EActorState.ActorStateDefault);
            Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.Space, 0, 0));
            world.StepUntil(() => Walker.State is EActorState.ActorStateDefault or EActorState.ActorStateSwim);
        }

        // Picks one of four ways with equal chance: an order, a teleport, and a transfer without
        // or with a pivot. Upper bounds are exclusive, so the teleport goes from -30 to 29 metres
        // and the pivot is 1 or 2. The scene may be the one the player is in already.
        void Ask()
        {
            var scene = random.Next(2) == 0 ? FirstScene : SecondScene;
            switch (random.Next(4))
            {
                case 0: player.Order(scene, random.Next(3)); break;
                case 1: player.Teleport(player.Place with { X = player.Place.X + random.Next(-30, 30) }); break;
                case 2: SceneSwitchController.Instance.ClientReqSwitchSceneByTransfer(scene, 0, 0, 0); break;
                default: SceneSwitchController.Instance.ClientReqSwitchSceneByTransfer(scene, random.Next(1, 3), 0, (int)EUserTransferType.EUserTransferTypePivot); break;
            }
        }
    }

    /// <summary>He is on the way there already, so the server refuses; but first it says that it has agreed, or nothing at all.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whatever_the_server_says_of_a_request_the_player_arrives(bool hasAgreed)
    {
        using var world = new LocalWorld();
        var player = Enter(world);
        SceneSwitchController.Instance.ClientReqSwitchSceneByTransfer(SecondScene, 0, 0, 0);
        // The server has moved the player by now while the client may still be loading, so the
        // second request is for the scene he already belongs to.
        world.StepUntil(() => player.Scene.Id == SecondScene);
        SceneSwitchController.Instance.ClientReqSwitchSceneByTransfer(SecondScene, 0, 0, 0);
        player.Notify(new server::Zproto.WorldNtf.Types.NotifySwitchSceneEnd { Resp = hasAgreed ? new() : null });
        // Gives up after some 3000 checks, so that a switch that hangs fails in AssertIsAt, which
        // tells where the player is.
        var frames = 0;
        world.StepUntil(() => frames++ > 3000 || IsIdle && player.IsInScene);
        AssertIsAt(player, SecondScene);
    }

    [Fact]
    public void Players_see_each_other_come_move_and_go()
    {
        using var world = new LocalWorld();
        var player = Enter(world);
        using var guest = new Guest(world.Server, "bob");
        // The guest has no client to drive it, so it is stepped along with the frames.
        world.OnFrame = guest.Step;
        guest.Enter();
        world.StepUntil(() => guest.Others.ContainsKey(player.Uuid));
        var bob = world.Server.Players.Single(p => p.AccountId == "bob");
        // Null as long as the client has no entity for Bob, which the last wait uses to see him
        // go.
        Vector3? Seen() => ZEntityMgr.Instance.GetEntity(bob.Uuid)?.PureComponents.Get<AttrPosComponent>().Value;
        world.StepUntil(() => Seen() == Vector(bob.Place));

        guest.MoveTo(bob.Place.X + 3, bob.Place.Y, bob.Place.Z);
        world.StepUntil(() => Seen() is { } place && place.X > player.Place.X + 2);
        var move = UserControlInfo.Rent();
        // Sends a move 4 metres back by hand, without keys, and the guest must see more than 3 of
        // them.
        move.CurPos = new() { X = player.Place.X - 4, Y = player.Place.Y, Z = player.Place.Z };
        Zservice.ServiceRegister.GetWorldProxy(Quilmet.ZRpc.ZRpcCtrl.Instance, true)!.NewMove(move);
        var before = player.Place.X;
        world.StepUntil(() => guest.Others[player.Uuid].X < before - 3);

        // Taken off first, so that no disposed guest is stepped. The using declaration disposes
        // the guest a second time at the end, which Dispose has to bear.
        world.OnFrame = null;
        guest.Dispose();
        world.StepUntil(() => Seen() == null);
    }

    /// <summary>
    /// With 450 visitors, 49 guests and the player, 500 characters are in the scene, and each guest
    /// is expected to see the other 499.
    /// </summary>
    [Fact]
    public void Fifty_characters_see_each_other()
    {
        const int visitors = 450;
        using var world = new LocalWorld(new() { Visitors = visitors });
        var player = Enter(world);
        var guests = Enumerable.Range(1, 49).Select(i => new Guest(world.Server, "guest" + i)).ToList();
        guests.ForEach(guest => guest.Enter());
        world.OnFrame = () =>
        {
            // The client asks for as many as its grade shows.
            player.SightLimit = visitors + guests.Count;
            guests.ForEach(guest => guest.Step());
        };
        world.StepUntil(() => world.Server.Players.All(other => other == player || ZEntityMgr.Instance.GetEntity(other.Uuid) is CharEnt { IsRobot: false }));
        // A guest does not count itself: the other 48 guests and the player make 49, which equals
        // guests.Count. Visitors are not among the server's players.
        world.StepUntil(() => guests.All(guest => world.Server.Players.Count(other => guest.Others.ContainsKey(other.Uuid)) == guests.Count));
        var characters = guests[0].Others.Keys.Where(uuid => ZEntity.UuidToEntType(uuid) == EEntityType.EntChar).ToList();
        // 450 visitors, 48 other guests and the player make 499, the same as 450 + 49.
        Assert.Equal(visitors + guests.Count, characters.Count);
        // A bare entity with just the uuid is enough, as the uuid tells whether it is a robot.
        Assert.DoesNotContain(characters, uuid => new CharEnt { Uuid = uuid }.IsRobot);
        guests.ForEach(guest => guest.Dispose());
    }

    [Fact]
    public void Who_leaves_the_map_is_told_of_once()
    {
        using var world = new LocalWorld();
        var player = Enter(world);
        world.StepUntil(() => player.Seen.Any(uuid => ZEntityMgr.Instance.GetEntity(uuid) is { ViewCellIdx: >= 0 }));
        var stray = player.Seen.Select(ZEntityMgr.Instance.GetEntity).First(entity => entity is { ViewCellIdx: >= 0 })!;
        // Ten different places outside the map, z from 90001 to 90010, may log one error between
        // them and not one each.
        Assert.Single(LoggedErrors.During(() =>
        {
            var z = 90_000;
            world.StepUntil(() =>
            {
                stray.SetLocalAttrVirtualPos(new(0, 0, ++z));
                return z == 90_010;
            });
        }));
        Assert.Equal(-1, stray.ViewCellIdx);
    }

    [Fact]
    public void Who_signs_out_and_in_again_walks_and_sees_others()
    {
        using var world = new LocalWorld();
        using var guest = new Guest(world.Server, "bob");
        world.OnFrame = guest.Step;
        guest.Enter();
        // Three rounds in one world: the guest stays while the player signs out and in again, so
        // anything kept from an earlier visit would show in the second or third.
        for (var round = 1; round <= 3; round++)
        {
            var player = Enter(world);
            var bob = world.Server.Players.Single(p => p.AccountId == "bob");
            // The model has to be loaded before the position of its object is compared below.
            world.StepUntil(() => ZEntityMgr.Instance.GetEntity(bob.Uuid) is { Model.Loaded: true });
            // 2, 4 and 6 metres beside the player, so that Bob has a new place to be seen at in
            // each round.
            var there = new Vector3(player.Place.X + 2 * round, player.Place.Y, player.Place.Z);
            guest.MoveTo(there.X, there.Y, there.Z);
            world.StepUntil(() => (ZEntityMgr.Instance.GetEntity(bob.Uuid)!.GetAttrGoPosition() - there).Length < 0.5f);

            var start = player.Place;
            Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.W, 0, 0));
            // Needs both: the server has moved the player by over a metre, and the guest sees him
            // within half a metre of there.
            world.StepUntil(() => player.Place.DistanceTo(start) > 1 && guest.Others[player.Uuid] is var seen && (new Vector3(seen.X, seen.Y, seen.Z) - Vector(player.Place)).Length < 0.5f);
            Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.W, 0, 0));
            world.SignOut();
        }
    }

    /// <summary>
    /// Waits for the server to have the player in the scene and for the client to have finished its
    /// switch; either may come first.
    /// </summary>
    static Player Enter(LocalWorld world)
    {
        var player = world.SignIn("ada");
        world.StepUntil(() => player.IsInScene && IsIdle);
        return player;
    }

    /// <summary>
    /// Compares scene, player and place on both sides, and that input is on again. One metre of
    /// difference is allowed, height included, so a player who fell through the ground fails here.
    /// </summary>
    static void AssertIsAt(Player player, int scene)
    {
        Assert.Equal((scene, scene), (player.Scene.Id, SceneMgr.Instance.SceneId));
        Assert.Equal((ESwitchState.ENone, player.Uuid), (StageMgr.Instance.SwitchStage, ZEntityMgr.Instance.PlayerEnt!.Uuid));
        Assert.True(ZInputManager.Instance.Enabled);
        var position = ZEntityMgr.Instance.PlayerEnt.GetLocalAttrVirtualPos();
        Assert.True((position - Vector(player.Place)).Length < 1, $"{position} instead of {player.Place}");
    }

    static Vector3 Vector(Place place) => new(place.X, place.Y, place.Z);
}
