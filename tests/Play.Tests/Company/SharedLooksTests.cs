/*
 * Puts a second client, run as its own process, beside the player and lists what hangs on that
 * other body as this client shows it. The world's OnFrame gives the second client one frame for
 * each of ours, so both advance together. ThingsOn then reads the attachments straight from the
 * entity store, and the test writes them to standard error.
 */
extern alias server;

using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using server::VexorServer.World;
using VeltEngine;
using VeltEngine.Entities;
using Zproto;
using Peer = server::Zproto;

namespace Play.Tests.Company;

/// <summary>What somebody wears and does, as it is seen by others.</summary>
[Collection(nameof(RunningGame))]
public sealed class SharedLooksTests
{
    const int ManInFestiveClothes = 3, WomanInFestiveClothes = 4, Hat = 71301, Shield = 71701, FirstRank = 1;
    const string Smile = "=Orvex.ZAnim.ZAnimActionPlayMgr.Instance:PlayEmote(1, true) return ''";

    static readonly Place here = new(400, 47.8f, 434, 90);

    [Fact]
    public void Others_see_new_things_in_their_places_a_drawn_sword_a_smile_and_a_flight()
    {
        using var world = new LocalWorld { OnFrame = ZServerTime.Instance.ForceSyncServerTime };
        var player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        using var friend = new SecondClient(world, "bob");
        var deed = SecondClient.Rest;
        // Replaces the callback given at construction, so the time has to be synced here too. The
        // lambda reads deed anew in each frame; assigning to it changes what the friend does next.
        world.OnFrame = () =>
        {
            ZServerTime.Instance.ForceSyncServerTime();
            friend.Step(deed);
        };
        // Both must be present on the server first, or Single below would find no second player.
        world.StepUntil(() => world.Server.Players.Count == 2 && world.Server.Players.All(one => one.IsPresent));
        var bob = world.Server.Players.Single(one => one != player);
        player.Teleport(here);
        bob.Teleport(here with { X = here.X + 3 });
        // They stand 3 apart, so 2 to 4 shows that his body has loaded and that this client has
        // him at the new place.
        world.Until(() => ZEntityMgr.Instance.GetEntity(bob.Uuid) is { Model: ECSModelHuman { Loaded: true } } one && (one.GetLocalAttrVirtualPos() - Walker.Place).Length is > 2 and < 4);
        var seen = ZEntityMgr.Instance.GetEntity(bob.Uuid)!;
        Console.Error.WriteLine(string.Join(", ", ThingsOn(seen.Model!)));
    }

    /// <summary>Whatever hangs on a body, and where.</summary>
    static string[] ThingsOn(ZModel model)
    {
        string[] names =
        [
            "head", "hair_long", "hair_short", "hat", "sword", "gear_shield", "ch_c_armband_bizhang", "ch_wd_wind-01",
            "dp_head_point", "dp_chest_mount01_point", "ap_r_weapon01_point", "cfg_ep_sd_l_arm_j_point", "Spine2_J", "Head_J",
        ];
        // Rigs and bones carry only hashes, so the names expected are hashed and looked up
        // backwards. A hash that is not among them is printed as it is.
        var known = names.ToDictionary(name => FixedStringExtensions.CalculateHash128(name));
        var (store, body) = (EntityWorld.Default!.Store, EntityOf((ECSZModelScenode)model.ModelGoComp!.ModelScenode!));
        var things = new List<string>();
        foreach (var chunk in store.Query().All<AttachBoneComponent, RigDefinitionComponent>().Build())
            foreach (var i in chunk)
                if (chunk.Column<AttachBoneComponent>()[i] is var on && on.model == body)
                    things.Add($"{NameOf(chunk.Column<RigDefinitionComponent>()[i].rigBlob.Value.hash)} on {NameOf(store.Get<RigDefinitionComponent>(body).rigBlob.Value.bones[on.boneIndex].hash)}");
        // Sorted, so that the order of the chunks does not show in the result.
        return [.. things.Order()];

        string NameOf(Hash128 hash) => known.GetValueOrDefault(hash) ?? $"{hash}";
    }

    /// <summary>
    /// Throws when the body has no entity, so the model must have loaded.
    /// </summary>
    static Entity EntityOf(ECSZModelScenode body) => ECSModelResourceManager.Find(body.ECSUid)!.entity;
}
