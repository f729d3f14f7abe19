/*
 * Takes one player through a cutscene, a spoken line, death and a flight through another scene,
 * and checks that two clients show the same of him. This process answers through Witness.Describe;
 * the second client gets its question from one callback of Accompany and leaves its last answer in
 * seen through the other. The question is Rest until both players are present, then a look at the
 * player. BothSee waits for both texts to agree, and each stage builds on the state the last one
 * left.
 */
extern alias server;

using Orvex;
using Orvex.Utility;
using Orvex.ZAnim;
using Orvex.ZGame.Timeline;
using Play.Tests;
using Play.Tests.Company;
using server::VexorServer.Fights;
using Peer = server::Zproto;

namespace Company.Tests;

/// <summary>What befalls somebody, as his own client and that of a friend see it.</summary>
[Collection(nameof(RunningGame))]
public sealed class SharedFateTests
{
    const int Wolf = 40, Wave = 1, Village = 101, Pass = 102, Arch = 2, Away = 12, Scene = 200;

    [Fact]
    public void Both_see_a_fall_and_a_flight_end()
    {
        using var world = new LocalWorld { OnFrame = ZServerTime.Instance.ForceSyncServerTime };
        var player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        var wolf = player.Scene.Actors.OfType<Monster>().Single(monster => monster.Id == Wolf);
        using var friend = new SecondClient(world, "bob", wolf.Uuid);
        var (question, seen) = (SecondClient.Rest, "");
        friend.Accompany(world, () => question, told => seen = told);
        world.StepUntil(() => world.Server.Players.Count == 2 && world.Server.Players.All(one => one.IsPresent));
        question = $"{SecondClient.Look}{player.Uuid}";
        BothSee("ActorStateDefault in peace 1000");

        // For others he stands where he is while he watches a scene.
        CutsceneManager.Instance.PlayCutscene(new() { Id = Scene, BeforeInit = scene => scene.Transform.Position = Walker.Place }, false).Forget();
        world.Until(() => Witness.Describe(player.Uuid).StartsWith("hidden"));
        world.Until(() =>
        {
            // Asserted at each check of the wait, so a single other state seen while the cutscene
            // lasts fails the test; a look after its end would miss it.
            Assert.StartsWith("ActorStateDefault in peace 1000", seen);
            return !CutsceneManager.Instance.HasCutscene;
        });
        BothSee("ActorStateDefault in peace 1000");

        Scripts.Run("StartCoroutine(function() require('play.speaking').Say(' <b>Over\\n here! ') end)");
        // The Lua string holds a real line break and outer blanks. Both are gone from what the
        // friend sees, while the tag stays.
        world.Until(() => seen.EndsWith("maya: <b>Over here!"));

        // She waves, and dies before the server has heard of it.
        ZAnimActionPlayMgr.Instance.PlayAction(Wave, true);
        // A hit worth his whole health brings the text to 0; the next wait then sees him back at
        // 1000 with nothing done in between.
        Hurt(player, wolf, player.MaxHealth);
        BothSee("ActorStateDead in peace 0");
        BothSee("ActorStateDefault in peace 1000");

        player.Teleport(wolf.Place with { X = wolf.Place.X + Away });
        Hurt(wolf, player, 1);
        world.Until(() => Witness.Describe(player.Uuid).Contains("fights"));
        player.Order(Pass, Arch);
        world.Until(() => player.Scene.Id == Pass && player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        world.Until(() => Witness.Describe(player.Uuid).Contains("in peace"));
        player.Order(Village, 1);
        world.Until(() => player.Scene.Id == Village && player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // Only the player was ordered through the scenes, so the friend is put beside him again.
        // The text expected next leaves out the health, so its value does not matter.
        world.Server.Players.Single(one => one != player).Teleport(player.Place);
        BothSee("ActorStateDefault in peace");

        // Both texts must match in the same check, and only by their beginnings, so whatever
        // follows is ignored.
        void BothSee(string what) => world.Until(() => Witness.Describe(player.Uuid).StartsWith(what) && seen.StartsWith(what), what: what);
    }

    static void Hurt(Fighter who, Fighter by, int damage) => who.Suffer(by, new(0, damage * 2, 0, 0, [], null), Peer.EDamageSource.Skill, 0, 1, 0, 0, null);
}
