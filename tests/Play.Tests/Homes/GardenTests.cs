/*
 * Covers the garden from its gates to its flower beds. The first test walks from the village
 * through garden and cottage and back, and compares the client's pieces with the server's house,
 * before and after the server changes them. The second leaves the player at the border until he is
 * brought back. The third needs no client: it builds scenes, home and owner by hand on a clock it
 * can set, removes a sown bed and claims it again.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Home;
using server::VexorServer.Homes;
using server::VexorServer.World;
using server::Zgardens;
using Peer = server::Zproto;

namespace Play.Tests.Homes;

[Collection(nameof(RunningGame))]
public sealed class GardenTests
{
    /// <summary>
    /// WayIn and Bench share the number 501 but not a meaning: one names a way into a scene, the
    /// other a kind of piece.
    /// </summary>
    const int Village = 101, Garden = 104, Rooms = 105, WayIn = 501, Bench = 501, BirdHouse = 502;

    [Fact]
    public void Gates_lead_to_the_cottage_and_what_the_server_has_there_stands_there()
    {
        using var world = new LocalWorld();
        var player = world.SignIn("nina");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Teleport(new(462, 41.8f, 433, 160));
        // The server has moved him at once, so the wait is for the client's walker to follow and
        // be free to walk.
        world.StepUntil(() => Walker.Place.X > 450 && !SceneSwitchController.Instance.IsRunning && Walker.State == Zproto.EActorState.ActorStateDefault);
        var walker = new Walker(world) { Reach = 0.5f };
        // The words stay over the door.
        var words = EntityUuid.OfEntity(Zproto.EEntityType.EntCollection, WayIn, isClient: true);
        world.Until(() => ZEntityMgr.Instance.GetEntity(words)?.Model is { Loaded: true });
        walker.Pass(0.5f);
        Assert.Equal(43.7f, ZEntityMgr.Instance.GetEntity(words)!.GetAttrGoPosition().Y, 0.1f);
        Pass(465.5f, 421.9f, Garden);
        world.Until(() => Pieces().Length == 4);

        var house = player.Scene.House!;
        foreach (var (uuid, structure) in house.Pieces)
        {
            // Client entities carry the server's uuid, so a piece is looked up directly by the
            // house's key.
            var piece = (HouseItemEnt)ZEntityMgr.Instance.GetEntity(uuid)!;
            Assert.Equal((structure.ItemId, house.Home.Id, EntityServerUpdateState.Updated), (piece.BaseId, piece.GetHomeId(), piece.GetHomeServerUpdateState()));
            world.Until(() => piece.Model is { Loaded: true });
            Assert.InRange((piece.GetTransPosition() - Estate.PlaceOf(structure)).Length, 0, 0.01f);
            // A piece may sink into uneven ground by 0.2 but hover by no more than 0.02.
            Assert.InRange(Estate.AboveGround(structure), -0.2f, 0.02f);
            Assert.InRange(Quaternion.Angle(piece.GetTransRotation(), new(structure.Quaternion.X, structure.Quaternion.Y, structure.Quaternion.Z, structure.Quaternion.W)), 0, 0.1f);
        }

        var (bench, gone) = (house.Pieces.Values.Single(piece => piece.ItemId == Bench), house.Pieces.Values.Single(piece => piece.ItemId == BirdHouse).Uuid);
        // A clone is changed, as the original is the house's own object and the move is to go
        // through Do.
        var moved = bench.Clone();
        // Positions are in thousandths, so the bench moves by 1 along X.
        moved.Position.X += 1000;
        house.Do(player, new() { OpType = Peer.StructureOpType.Update, Structure = moved });
        house.Do(player, new() { OpType = Peer.StructureOpType.Delete, Structure = new() { Uuid = gone } });
        world.Until(() => Pieces().Length == 3 && (Pieces().Single(piece => piece.Uuid == bench.Uuid).GetTransPosition() - Estate.PlaceOf(moved)).Length < 0.01f);

        Pass(465.5f, 421.9f, Rooms);
        // Checked without waiting: the garden's pieces must be gone by the time the rooms are
        // entered.
        Assert.Empty(Pieces());
        world.Until(() => Walker.State == Zproto.EActorState.ActorStateDefault);
        Scripts.Run($"require('play.way').Run({Rooms}, Vector3.New(100, 10, 96.4))");
        Arrive(Garden);
        // Still three after leaving and coming back, so the garden kept the deletion.
        world.Until(() => Pieces().Length == 3);
        Pass(463, 429, Village);

        void Pass(float x, float z, int scene)
        {
            walker.GoTo(x, z);
            Arrive(scene);
        }

        void Arrive(int scene) => world.StepUntil(() => player.Scene.Id == scene && player.IsInScene && !SceneSwitchController.Instance.IsRunning);
    }

    /// <summary>Behind it the village stands empty.</summary>
    [Fact]
    public void Whoever_stays_on_the_border_of_the_garden_is_taken_back()
    {
        using var world = new LocalWorld();
        var owner = new Estate(world, "nina").Owner;
        owner.Teleport(new(492.5f, 41, 408, 0));
        // The script gives an empty text until the tip is ready, so the wait covers a tip that is
        // still loading.
        world.Until(() => Walker.Place.X > 490 && Scripts.Eval<string>("local tips = Z.UIMgr.open.tips return tips and tips.isReady and tips.ui.lab_text.text or ''")!.StartsWith("Turn back"));
        world.Until(() => Walker.Place.X < 470, seconds: 30);
    }

    /// <summary>The client names what it wants back. What it says of it besides doesn't count.</summary>
    [Theory]
    [InlineData(90)]
    [InlineData(-3600)]   // the clock was set back
    public void A_bed_that_was_removed_has_grown_when_it_comes_back(int seconds)
    {
        const int bed = 519, most = 60;
        var clock = new SteppedClock(new(2027, 1, 1, 0, 0, 0, TimeSpan.Zero));
        var scenes = new[] { Garden, Rooms }.ToDictionary(id => id, id => new Scene(id, WayIn, 0, new(1), clock));
        var garden = new Home(id => scenes[id], new(null)).Garden;
        var owner = new Player("ann", "Ann", 7, scenes[Garden]);
        var lawn = new Place(476, 40.6f, 409, 0);
        owner.Teleport(lawn);
        var field = garden.Add(bed, lawn.X, lawn.Y, lawn.Z);
        Assert.All([Deed.Sow, Deed.Water], deed => Assert.Equal(Peer.EErrorCode.ErrSuccess, garden.Tend(owner, field.Uuid, deed)));
        // The clone holds the bed as it was when sown, to compare with later.
        var (sown, uuid) = (field.Clone(), field.Uuid);
        // Position and harvest state are untrue on purpose: 0, 0, 0 instead of the lawn, and ripe
        // instead of just sown.
        var claim = new Peer.Structure { Uuid = uuid, ItemId = bed, Position = new(), Quaternion = new() { W = 1 }, FarmlandInfo = new() { FarmlandState = Peer.EFarmlandState.Harvest } };
        Remove(uuid);
        clock.SkipTo(clock.GetUtcNow().AddSeconds(seconds));

        while (garden.Pieces.Count < most)
            garden.Add(Bench, lawn.X, lawn.Y, lawn.Z);
        // A refused claim must not use up the memory of the bed, since the same claim succeeds
        // once a bench is gone.
        Assert.Equal(HomeError.TooMany, SetUp(claim).ErrCode);
        Remove(garden.Pieces.Keys.Last());
        var back = SetUp(claim).StructureOp.Structure;
        Assert.Equal((sown.Position, sown.FarmlandInfo), (back.Position, back.FarmlandInfo));
        // A removed piece comes back once; while it stands there, its uuid can't be claimed again.
        Assert.Equal(HomeError.UnknownThing, SetUp(claim).ErrCode);
        garden.Step(0, isWatched: false);
        garden.Step(0, isWatched: false);
        // Right after its return the bed was as sown; the steps let it catch up. It must be ripe
        // even when the clock went back an hour, and its flower is the seed that was sown.
        Assert.Equal((Peer.EFarmlandState.Harvest, sown.FarmlandInfo.SeedInstance), (back.FarmlandInfo.FarmlandState, back.FarmlandInfo.FlowerInstance));

        // A new one is empty.
        (claim.Uuid, claim.Position) = (0, sown.Position);
        Remove(back.Uuid);
        Assert.Null(SetUp(claim).StructureOp.Structure.FarmlandInfo);
        // No more is remembered than could stand there.
        claim.Uuid = back.Uuid;
        // These 60 removals come after that of the bed and push it out of what is remembered.
        for (var i = 0; i < most; i++)
            Remove(garden.Add(Bench, lawn.X, lawn.Y, lawn.Z).Uuid);
        // The garden is full again, and a full one answers TooMany; one free place lets the claim
        // get as far as UnknownThing.
        Remove(garden.Pieces.Keys.Last());
        Assert.Equal(HomeError.UnknownThing, SetUp(claim).ErrCode);

        // Goes through Do in the owner's name, like a client's request.
        void Remove(long uuid) => garden.Do(owner, new() { OpType = Peer.StructureOpType.Delete, Structure = new() { Uuid = uuid } });
        Peer.CommunityUpdateStructureReplyOpt SetUp(Peer.Structure wanted) => garden.Do(owner, new() { OpType = Peer.StructureOpType.Add, Structure = wanted });
    }

    static HouseItemEnt[] Pieces() => [.. ZEntityMgr.Instance.EntityDict.Values.OfType<HouseItemEnt>()];
}
