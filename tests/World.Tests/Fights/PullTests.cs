/*
 * Puts a monster in the air into a flowing stiff state with a target position and checks the
 * height it has after 1.5 seconds.
 */
using Orvex.ZGame;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Fights;

[Collection(nameof(Yard))]
public sealed class PullTests
{
    /// <summary>Clients see the end of a pull before they hear where it has led.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_pulled_monster_comes_to_where_the_server_has_it(float height)
    {
        using var fight = new FightYard();
        var above = new Vector3(0, Yard.Ground + 3, 4);
        var fox = fight.AddMonster(above);
        fox.SetAttrGoPosition(above);
        // The monster starts 3 above the ground. So height 0 demands a way down, and height 3
        // demands that it stays up there instead of falling.
        fox.SetLocalAttrVirtualTargetPos(above with { Y = Yard.Ground + height });
        fox.SetAttr(EAttrLocalType.EAttrStiffType, (int)EBehitType.BehitStiffFlow);
        fox.StateMachine.EnterState(EActorState.ActorStateStiff);
        fight.Go(default, 1.5f, 60);
        Assert.InRange(fox.GetAttrGoPosition().Y - Yard.Ground, height - 0.1f, height + 0.1f);
    }
}
