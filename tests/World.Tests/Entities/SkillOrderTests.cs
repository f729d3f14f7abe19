/*
 * Feeds the handler of server messages with orders about skills, as if they had come over the
 * network, and checks what the player's side makes of them: events on the global broker, or a
 * shorter song.
 */
using Orvex.ZGame;
using Tiderun;
using Zproto;
using Zservice;

namespace World.Tests;

public sealed class SkillOrderTests : IDisposable
{
    readonly Scene scene = new();

    public void Dispose() => scene.Dispose();

    [Fact]
    public void The_server_has_a_say_in_skills()
    {
        var player = Scene.Add<PlayerEnt>(EEntityType.EntChar, 1);
        // The orders name no entity; the events expected below carry this player.
        Scene.Entities.PlayerUuid = player.Uuid;
        var handler = new WorldNtfImpl(ZWorld.Instance, null!);
        var call = new HeldCall(Zproto.WorldNtf.Types.SyncNearDeltaInfo.Rent());
        var changes = new List<ForceChangeSkillEvent>();
        using var subscription = GlobalBroker.GetSubscriber<ForceChangeSkillEvent>().Subscribe(changes.Add);

        var stage = ServerSkillStageEnd.Rent();
        (stage.SkillUuid, stage.StageId, stage.NewStageId) = (5, 1, 2);
        handler.SyncServerSkillStageEnd(call, stage);
        // An order without content is passed over: two events are expected from three calls.
        handler.SyncServerSkillStageEnd(call, null);
        handler.SyncServerSkillEnd(call, 6);
        Assert.Equal([new(false, player, 5, 1, 2), new(true, player, 6)], changes);

        player.PureComponents.Get<LocalSkillComponent>().SkillUuid = 5;
        handler.SyncServerSkillSingingTimeSub(call, 5, 250);
        // Skill 6 is not the one in progress, so its 900 changes nothing. The 250 for skill 5
        // arrives as 0.25, a thousandth of the number sent.
        handler.SyncServerSkillSingingTimeSub(call, 6, 900);
        Assert.Equal(0.25f, player.PureComponents.Get<SingGuideComponent>().InitValue);
    }
}
