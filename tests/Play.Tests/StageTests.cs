/*
 * Checks that a stage brings up the player and two monsters in the order they were asked for,
 * leaves the player standing for a second, and takes him away when it is disposed.
 */
using Orvex.ZGame;
using Zproto;

namespace Play.Tests;

[Collection(nameof(RunningGame))]
public sealed class StageTests
{
    const int Troll = 1, Fox = 2;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_player_and_those_beside_him_stand_there_and_leave_with_the_stage(bool withServer)
    {
        // The second round builds a stage after the first was disposed, so leftovers would show
        // there.
        for (var round = 0; round < 2; round++)
        {
            using (var stage = new Stage(withServer).Player().Monster(Troll).Monster(Fox))
            {
                stage.Until(() => stage.Me.Model!.Loaded && stage.Others.All(other => other.Model!.Loaded));
                var place = stage.Me.GetLocalAttrVirtualPos();
                stage.Pass(1);
                Assert.Equal(EActorState.ActorStateDefault, stage.Me.StateMachine.CurrentState);
                Assert.InRange((stage.Me.GetLocalAttrVirtualPos() - place).Length, 0, 0.1f);
                Assert.Equal([Troll, Fox], stage.Others.Select(other => other.BaseId));
            }
            Assert.Null(ZEntityMgr.Instance.PlayerEnt);
        }
    }
}
