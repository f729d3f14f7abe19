/*
 * Checks where players are put and whom they see. Most tests build a Scene or a Village and call
 * it directly; the one about travelling friends goes through a LocalServer with two guests. Seen
 * holds the Uuids of the actors a player knows of, and it is brought up to date as the scene steps
 * or by Show. Chance is seeded where places are drawn, so a failure can be repeated.
 */
extern alias server;

using Client.Tests;
using server::VexorServer;
using server::VexorServer.Homes;
using server::VexorServer.World;
using server::Zproto;

namespace Play.Tests.Server;

public sealed class SightTests
{
    [Fact]
    public void Players_know_of_as_many_others_as_they_want_the_nearest_first()
    {
        const int people = 30, wanted = 5;
        var scene = new server::VexorServer.World.Scene(Village.Id, 1, people, new Random(1), TimeProvider.System);
        var player = new Player("ada", "Ada", 7, scene) { IsInScene = true };
        // Five seconds in steps of 0.1, after which he has to know of all 30 people.
        for (var i = 0; i < 50; i++)
            scene.Step(0.1f);
        Assert.Equal(people, Others().Count());
        // The rest of what he sees isn't people. The limit must leave this number as it is, which
        // is checked after Show.
        var beasts = player.Seen.Count - people;

        player.SightLimit = wanted;
        scene.Show(player);
        Assert.Equal(wanted, Others().Count());
        Assert.Equal(beasts, player.Seen.Count - wanted);
        var nearest = scene.Actors.Where(actor => actor.Type == EEntityType.EntChar && actor != player).Min(actor => actor.Place.DistanceTo(player.Place));
        // Both distances are worked out the same way from the same places, so comparing floats for
        // equality is sound here.
        Assert.Contains(Others(), actor => actor.Place.DistanceTo(player.Place) == nearest);

        IEnumerable<Actor> Others() => scene.Actors.Where(actor => actor.Type == EEntityType.EntChar && player.Seen.Contains(actor.Uuid));
    }

    [Fact]
    public void Friends_who_begin_together_stand_beside_each_other()
    {
        // Twenty seeds give twenty different draws of places, as one lucky draw would prove
        // little.
        for (var seed = 0; seed < 20; seed++)
        {
            var scene = new server::VexorServer.World.Scene(Village.Id, 1, 0, new Random(1), TimeProvider.System) { Chance = new(seed) };
            var friends = Enumerable.Range(1, 5).Select(id => new Player($"{id}", $"{id}", id, scene)).ToArray();
            foreach (var friend in friends)
            {
                friend.Session = new("", null);
                friend.MakeRoom();
            }
            // Takes the distance from each friend to his nearest and then the least of these, so
            // that no two may stand closer than 0.5.
            Assert.InRange(friends.Min(one => friends.Where(other => other != one).Min(other => other.Place.DistanceTo(one.Place))), 0.5f, 4);
        }
    }

    /// <summary>To another land, and within one.</summary>
    [Theory]
    [InlineData(102, 2)]
    [InlineData(Village.Id, 12)]
    [InlineData(105, 503)]
    public void Friends_who_travel_together_arrive_beside_each_other(int scene, int transfer)
    {
        using var server = new LocalServer(new());
        string[] names = ["ann", "bob"];
        var guests = Array.ConvertAll(names, name => new Guest(server, name));
        var friends = Array.ConvertAll(names, name => server.PlayerOf(name));
        foreach (var guest in guests)
            guest.Enter();
        Wait.Until(() => friends.All(friend => friend.IsPresent), server.Step);
        var before = friends[0].Place;
        for (var i = 0; i < friends.Length; i++)
        {
            // Puts the pivot among those the player has, since the request names it as the goal.
            friends[i].Data.Pivot.Pivots[transfer] = new() { Id = transfer };
            guests[i].Send("ReqSwitchScene", new server::Zproto.World.Types.ReqSwitchScene
            {
                Resp = new() { TransferParam = new() { SceneId = scene, TransferType = EUserTransferType.Pivot, PositionParam = new() { ScenePosInfo = new() { ScenePosId = transfer } } } },
            });
        }
        // The scene's id alone doesn't show an arrival when the journey stays within one land, so
        // the distance from the starting place has to exceed 10 as well.
        Wait.Until(() => friends.All(friend => friend.Scene.Id == scene && friend.Place.DistanceTo(before) > 10), server.Step);
        Assert.InRange(friends[0].Place.DistanceTo(friends[1].Place), 0.5f, 4);
        Array.ForEach(guests, guest => guest.Dispose());
    }

    /// <summary>The cottage's door stands beside the way out of it, and furniture beside both.</summary>
    [Theory]
    [InlineData(104)]
    [InlineData(105)]
    public void Who_makes_room_stands_neither_in_a_gate_nor_in_furniture(int id)
    {
        const int wayOut = 502, cupboard = 508;
        var scenes = new[] { 104, 105 }.ToDictionary(one => one, one => new server::VexorServer.World.Scene(one, wayOut, 0, new Random(1), TimeProvider.System) { Chance = new(1) });
        // The Home itself is dropped; what counts is its effect on the scenes it gets through the
        // function, as scene.House is used below.
        _ = new Home(one => scenes[one], new(null));
        var (scene, gates) = (scenes[id], SceneTables.Gates(id).ToArray());
        var friend = new Player("ada", "Ada", 7, scene) { Session = new("", null) };
        // Only 1.2 from the friend, so that the cupboard takes up ground where somebody beside him
        // could otherwise be put.
        var furniture = friend.Place with { X = friend.Place.X + 1.2f };
        scene.House!.Add(cupboard, furniture.X, furniture.Y, furniture.Z);
        // Asks a thousand times for a place without putting anybody there, so each draw finds the
        // same scene.
        var places = Enumerable.Range(0, 1000).Select(_ => scene.Beside(new("bob", "Bob", 8, scene), friend.Place)).ToArray();
        Assert.DoesNotContain(friend.Place, places);
        Assert.DoesNotContain(places, place => place.DistanceTo(furniture) < 0.5f || Array.Exists(gates, gate => gate.Holds(place)));
    }

    /// <summary>The last that his client tells of how he sat down comes after it.</summary>
    [Fact]
    public void Who_waves_as_soon_as_he_sits_is_seen_to_wave()
    {
        const int trunk = 101001, sit = 3, wave = 1;
        var player = new Village().Player;
        player.Teleport(new(900.5f, 33, 718, 0));
        Assert.Equal(EErrorCode.ErrSuccess, player.BeginUse(Orvex.EntityUuid.OfEntity(Zproto.EEntityType.EntStaticObject, trunk), sit));
        player.Act(new() { ActionId = wave });
        // This message comes after the wave and carries the current MoveVersion. It must neither
        // end his sitting nor wipe out the action.
        player.Control(new() { Type = (int)EUserControlType.EuserControlInteractionMoveTo, CurPos = player.Place.ToPosition(), MoveVersion = player.MoveVersion });
        Assert.Equal(EActorState.ActorStateInteraction, player.State);
        Assert.Contains(Attributes.Of(EAttrType.AttrActionId, wave), player.Snapshot().Attrs.Attrs);
    }

    [Fact]
    public void A_traveller_is_seen_going_before_he_stands_elsewhere()
    {
        var village = new Village();
        var traveller = new Player("bob", "Bob", 8, village.Scene) { IsInScene = true, Session = new("", null) };
        traveller.Teleport(village.Player.Place);
        village.Pass(1.2f);
        Assert.Contains(traveller.Uuid, village.Player.Seen);
        traveller.Teleport(traveller.Place with { X = traveller.Place.X + 20 });
        // Though he went only 20 away, he has to be gone from view first, with a farewell that
        // tells of a transfer. A second later he is seen again at the new place.
        village.Pass(0.5f);
        Assert.DoesNotContain(traveller.Uuid, village.Player.Seen);
        Assert.Equal(EDisappearType.EdisappearTransferLeave, traveller.Farewell);
        village.Pass(1);
        Assert.Contains(traveller.Uuid, village.Player.Seen);
    }
}
