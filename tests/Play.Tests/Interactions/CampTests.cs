/*
 * Plays a client and its server together through a Stage and checks one camp from both sides: the
 * client's zone trigger at the border, and the lanterns, which appear once the quest stands at its
 * search step. The quest entry is written straight into the account's data. One test takes a
 * lantern with the key; the other calls BeginUse and ReportAction on the account itself to see
 * which codes come back. StandAt moves the player by way of the account and returns once the
 * client has followed, so assertions may come right after it.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine;
using Zproto;

namespace Play.Tests.Interactions;

/// <summary>The ranger's camp: its border, and the lanterns that lie round it.</summary>
[Collection(nameof(RunningGame))]
public sealed class CampTests : IDisposable
{
    const int Camp = 2, PickUp = 2, Quest = 1, Search = 1002;

    static readonly Vector3 middle = new(908, 34.6f, 738);

    readonly Stage stage = new Stage(withServer: true).Player();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Derives the id from the number alone, so a test can ask for a lantern before the client has
    /// it.
    /// </summary>
    static long Lantern(int number) => EntityUuid.OfEntity(EEntityType.EntCollection, number);

    [Fact]
    public void Its_border_is_noticed_both_ways()
    {
        StandAt(middle + Vector3.Right * 30);
        // Waits for the loaded zone first, since a False from a zone that is not there yet would
        // prove nothing.
        stage.Until(() => ZEntityMgr.Instance.ZoneDict.Values.Any(zone => zone.EntId == Camp && zone.Model is { Loaded: true }));
        // The border lies between 21 and 23 from the middle. From the second round on, the False
        // at the top checks that the step out to 23 was noticed.
        for (var i = 0; i < 3; i++)
        {
            Assert.False(ZoneLogicTrigger.IsPlayerInZone(Camp));
            StandAt(middle + Vector3.Right * 21);
            stage.Frames(5);
            Assert.True(ZoneLogicTrigger.IsPlayerInZone(Camp));
            StandAt(middle + Vector3.Right * 23);
            stage.Frames(5);
        }
    }

    [Fact]
    public void Lanterns_are_there_for_those_who_look_for_them_and_can_be_taken_once()
    {
        StandAt(new(898, 34, 730));
        stage.Frames(50);
        Assert.Null(ZEntityMgr.Instance.GetEntity(Lantern(1)));
        (stage.Account!.Data.QuestList ??= new()).QuestMap[Quest] = new() { Id = Quest, StepId = Search, StepStatus = server::Zproto.EQuestStepStatus.QuestStepGoing, TargetNum = { [0] = 0 }, TargetMaxNum = { [0] = 3 } };
        stage.Until(() => ZEntityMgr.Instance.GetEntity(Lantern(1)) != null);
        // Interact is called just once, so it must wait until the button is offered and the input
        // mask lets the key through.
        stage.Until(() => ZInteractionMgr.Instance.CheckInteractionUI(Lantern(1), PickUp) && !ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Interact));

        var begun = Time.NowDouble;
        PlayerInputController.Instance.Interact();
        stage.Until(() => stage.Me.StateMachine.CurrentState == EActorState.ActorStateInteraction);
        stage.Until(() => ZEntityMgr.Instance.GetEntity(Lantern(1)) == null);
        Assert.InRange(Time.NowDouble - begun, 1.5, 4);
        stage.Until(() => stage.Me.StateMachine.CurrentState == EActorState.ActorStateDefault);
        Assert.Equal(server::Zproto.EErrorCode.ErrInternal, stage.Account.BeginUse(Lantern(1), PickUp));
    }

    [Fact]
    public void The_server_refuses_what_is_too_far_too_soon_twice_or_of_another_step()
    {
        const server::Zproto.EErrorCode refused = server::Zproto.EErrorCode.ErrInternal, done = server::Zproto.EErrorCode.ErrSuccess;
        const server::Zproto.EInteractionAction turn = server::Zproto.EInteractionAction.RotateToTargetAndWait, bar = server::Zproto.EInteractionAction.ProgressBar;
        StandAt(new(898, 34, 730));
        Assert.Equal(refused, stage.Account!.BeginUse(Lantern(1), PickUp));
        // The chained assignment leaves quest pointing at the very object in the map, so TargetNum
        // read from it later shows what the server has counted.
        var quest = (stage.Account.Data.QuestList ??= new()).QuestMap[Quest] = new() { Id = Quest, StepId = Search, StepStatus = server::Zproto.EQuestStepStatus.QuestStepGoing, TargetNum = { [0] = 0 }, TargetMaxNum = { [0] = 3 } };
        Assert.Equal((refused, refused), (stage.Account.BeginUse(Lantern(99), PickUp), stage.Account.BeginUse(Lantern(1), 99)));
        StandAt(middle + Vector3.Right * 20);
        // This place is about 31 from the one used before (30 in X, 8 in Z), so with the quest
        // going it is the distance that is refused.
        Assert.Equal(refused, stage.Account.BeginUse(Lantern(1), PickUp));

        StandAt(new(898, 34, 730));
        Assert.Equal(done, stage.Account.BeginUse(Lantern(1), PickUp));
        // Tuple items are evaluated from left to right, so these calls run in order. The bar
        // reported at once is refused and ends the use, which is why BeginUse must come again
        // below.
        Assert.Equal((done, refused, refused, 0), (stage.Account.ReportAction(0, turn, true), stage.Account.ReportAction(1, bar, true), stage.Account.ReportAction(1, bar, true), quest.TargetNum[0]));
        Assert.Equal(done, stage.Account.BeginUse(Lantern(1), PickUp));
        Assert.Equal(done, stage.Account.ReportAction(0, turn, true));
        stage.Pass(1.6f);
        // The count is read last: 1 shows that the second report added nothing.
        Assert.Equal((done, refused, 1), (stage.Account.ReportAction(1, bar, true), stage.Account.ReportAction(1, bar, true), quest.TargetNum[0]));
        Assert.Equal(refused, stage.Account.BeginUse(Lantern(1), PickUp));
    }

    void StandAt(Vector3 place)
    {
        ZPhysics.TryGetGroundStickPoint(place, out place, true);
        stage.Account!.Teleport(new(place.X, place.Y, place.Z, 0));
        stage.Until(() => Vector3.Distance(stage.Me.GetLocalAttrVirtualPos() with { Y = 0 }, place with { Y = 0 }) < 0.1f && stage.Me.StateMachine.CurrentState == EActorState.ActorStateDefault);
    }
}
