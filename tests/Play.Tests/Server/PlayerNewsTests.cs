/*
 * Checks that what happens to a player on the server reaches the running game, and the other way
 * round. The Stage joins both: stage.Account is the server's player and stage.Me the game's own
 * entity for him. A test changes one side and waits with stage.Until for the other to follow.
 */
extern alias server;

using Orvex.ZGame;
using server::VexorServer.Fights;
using server::Zproto;

namespace Play.Tests.Server;

/// <summary>
/// xUnit runs the tests of one collection one after another, so no two of them use the running game
/// at once.
/// </summary>
[Collection(nameof(RunningGame))]
public sealed class PlayerNewsTests : IDisposable
{
    const int Wolf = 4;

    readonly Stage stage = new Stage(withServer: true).Player().Monster(Wolf);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void The_player_knows_his_enemies_as_long_as_he_has_them()
    {
        var (player, wolf) = (stage.Account!, stage.Others[0].Uuid);
        var enemy = (Fighter)player.Scene.Find(wolf)!;
        player.FightsWith(enemy, true);
        stage.Until(() => stage.Me.HateComp!.CheckIsHated(wolf));
        // Protection must not make the game forget the enemy; only the end of the fight below may.
        player.AddBuff(Fighter.Protected, 1, null);
        stage.Pass(0.5f);
        Assert.True(stage.Me.HateComp!.CheckIsHated(wolf));
        player.FightsWith(enemy, false);
        stage.Until(() => !stage.Me.HateComp!.CheckIsHated(wolf));
    }

    /// <summary>Nobody takes him by the hand before.</summary>
    [Fact]
    public void Who_was_staggered_is_himself_again_once_he_walks()
    {
        var player = stage.Account!;
        var wolf = (Fighter)player.Scene.Find(stage.Others[0].Uuid)!;
        player.Suffer(wolf, new(0, 1, 0, 0, [], new(EBehitType.BehitStiff, 1, 0, 0.3f, 0, 0)), EDamageSource.Skill, 0, 1, 0, 0, null);
        // The wolf is needed for the blow, but would strike again if he stayed.
        player.Scene.Remove(wolf);
        stage.Until(() => stage.Me.GetAttrState() == (int)EActorState.ActorStateStiff);
        stage.Pass(2.5f);
        Walker.Hold(VeltEngine.KeyCode.W, true);
        stage.Pass(1);
        Walker.Hold(VeltEngine.KeyCode.W, false);
        Assert.Equal((int)EActorState.ActorStateDefault, stage.Me.GetAttrState());
    }

    [Fact]
    public void Who_is_cut_off_leaves_to_others_what_he_was_at()
    {
        const int elder = 5, talk = 1;
        var player = stage.Account!;
        player.Teleport(new(394, 48.2f, 443, 0));
        Assert.Equal(EErrorCode.ErrSuccess, player.BeginUse(Orvex.EntityUuid.OfEntity(Zproto.EEntityType.EntNpc, elder, isClient: true), talk));
        Assert.Equal(EActorState.ActorStateInteraction, player.State);
        // Nobody ends the use here, so the closed link alone has to bring him back to the default
        // state.
        player.Session!.Link!.Close();
        stage.Until(() => player.State == EActorState.ActorStateDefault);
    }
}
