extern alias server;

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
        for (var i = 0; i < 50; i++)
            scene.Step(0.1f);
        Assert.Equal(people, Others().Count());
        var beasts = player.Seen.Count - people;

        player.SightLimit = wanted;
        scene.Show(player);
        Assert.Equal(wanted, Others().Count());
        Assert.Equal(beasts, player.Seen.Count - wanted);
        var nearest = scene.Actors.Where(actor => actor.Type == EEntityType.EntChar && actor != player).Min(actor => actor.Place.DistanceTo(player.Place));
        Assert.Contains(Others(), actor => actor.Place.DistanceTo(player.Place) == nearest);

        IEnumerable<Actor> Others() => scene.Actors.Where(actor => actor.Type == EEntityType.EntChar && player.Seen.Contains(actor.Uuid));
    }

    [Fact]
    public void Friends_who_begin_together_stand_beside_each_other()
    {
        for (var seed = 0; seed < 20; seed++)
        {
            var scene = new server::VexorServer.World.Scene(Village.Id, 1, 0, new Random(1), TimeProvider.System) { Chance = new(seed) };
            var friends = Enumerable.Range(1, 5).Select(id => new Player($"{id}", $"{id}", id, scene)).ToArray();
            foreach (var friend in friends)
            {
                friend.Session = new("", null);
                friend.MakeRoom();
            }
            Assert.InRange(friends.Min(one => friends.Where(other => other != one).Min(other => other.Place.DistanceTo(one.Place))), 0.5f, 4);
        }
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
        village.Pass(0.5f);
        Assert.DoesNotContain(traveller.Uuid, village.Player.Seen);
        Assert.Equal(EDisappearType.EdisappearTransferLeave, traveller.Farewell);
        village.Pass(1);
        Assert.Contains(traveller.Uuid, village.Player.Seen);
    }
}
