/*
 * Goes through quest 1 and signs out and in again between its steps, to see that the server keeps
 * the progress and the client shows it anew. Return does this and replaces the player, so nothing
 * taken from the old one may be used afterwards. Most deeds are reported straight to the server's
 * player, but the first lantern is picked up by the client.
 */
extern alias server;

using Orvex;
using Orvex.ZEffect;
using Orvex.ZGame;
using Orvex.ZInput;
using server::VexorServer.World;
using Zproto;
using static Play.Tests.Scripts;

namespace Play.Tests.Quests;

/// <summary>Somebody signs out at every step of the sample quest, and comes back.</summary>
[Collection(nameof(RunningGame))]
public sealed class ReturnTests : IDisposable
{
    const int Wish = 101, Thanks = 102, Zone = 2, PickUp = 2, Lantern = 1, Wolf = 4, Troll = 1, Golem = 5, Spark = 1014, Glow = 5005001;
    const uint Quest = 1, Camp = 1001, Lanterns = 1002, Fights = 1003, Report = 1004;

    static readonly long elder = EntityUuid.OfEntity(EEntityType.EntNpc, 5, isClient: true);

    readonly LocalWorld world = new();
    Player player;

    public ReturnTests() => player = SignIn();

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_quest_goes_on_where_it_was()
    {
        // Who has been to the camp before has to go there again.
        player.OnZone(Zone, true);
        Return(0);
        StandAt(394, 48.2f, 443);
        player.EndTalk(Wish);
        Return(Camp);
        player.OnZone(Zone, true);
        Return(Lanterns);

        StandAt(898, 34, 730);
        // The lantern has to be there, offer its pick-up and find the key for it unblocked, or the
        // single press would be lost.
        world.Until(() => IsThere(1) && ZInteractionMgr.Instance.CheckInteractionUI(Uuid(1), PickUp) && !ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Interact));
        PlayerInputController.Instance.Interact();
        world.Until(() => !IsThere(1) && Walker.State == EActorState.ActorStateDefault);
        Return(Lanterns);
        // Waits for the other two first, because before they appear the absence of lantern 1 would
        // prove nothing.
        world.Until(() => IsThere(2) && IsThere(3));
        Assert.False(IsThere(1));
        // Lantern 1 was already picked up before the return. Reported again, it adds nothing: with
        // 2 the step still stays, and only 3 ends it.
        player.Collect(1, Lantern);
        player.Collect(2, Lantern);
        Assert.Equal(Lanterns, Step);
        player.Collect(3, Lantern);
        Return(Fights);

        player.Defeat(Wolf);
        Return(Fights);
        player.Defeat(Troll);
        player.Defeat(Golem);
        Return(Report);

        StandAt(394, 48.2f, 443);
        world.Until(() => ZEntityMgr.Instance.GetEntity(elder)?.GetComponent<ClientBuffComp>()?.HasBuff(Glow) == true);
        // The buff alone does not show that anything can be seen, so its first effect must also
        // have grown to more than 0.9 of its size.
        world.Until(() => ZEntityMgr.Instance.GetEntity(elder)!.Model!.GetZModelComp<EffectComp>()!.Effects is [var light, ..]
            && ZEffectManager.Instance.GetEffect(light)?.GetGo()?.Transform.LossyScale.X > 0.9f);
        player.EndTalk(Thanks);
        // Counted after the reward, so the repeated talks below must leave the number as it is.
        var sparks = SparksNow;
        Return(0);
        player.EndTalk(Thanks);
        player.EndTalk(Wish);
        Assert.Equal((sparks, 0u, true), (SparksNow, Step, player.Data.QuestList.FinishQuest[Quest]));
    }

    uint Step => player.Data.QuestList.QuestMap.GetValueOrDefault(Quest)?.StepId ?? 0;

    long SparksNow => player.Data.ItemPackage.Packages[1].Items.GetValueOrDefault(Spark)?.Count ?? 0;

    static long Uuid(int lantern) => EntityUuid.OfEntity(EEntityType.EntCollection, lantern);

    static bool IsThere(int lantern) => ZEntityMgr.Instance.GetEntity(Uuid(lantern)) != null;

    /// <summary>
    /// The step is checked on the server before signing out, then on the client, and on the server
    /// again after the return.
    /// </summary>
    void Return(uint step)
    {
        Assert.Equal(step, Step);
        world.SignOut();
        player = SignIn();
        world.Until(() => ShownStep == step);
        Assert.Equal(step, Step);
    }

    Player SignIn()
    {
        var signedIn = world.SignIn("maya");
        world.StepUntil(() => signedIn.IsInScene && !SceneSwitchController.Instance.IsRunning);
        return signedIn;
    }

    void StandAt(float x, float y, float z)
    {
        player.Teleport(new(x, y, z, 0));
        // Both heights are set to 0, so it does not matter how the ground lifts or lowers him.
        world.Until(() => Vector3.Distance(Walker.Place with { Y = 0 }, new(x, 0, z)) < 0.1f && Walker.State == EActorState.ActorStateDefault && player.IsInScene);
    }
}
