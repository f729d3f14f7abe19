/*
 * Tests where a confused player goes without any input. The attributes that describe the confusion
 * are set first, then the player is sent out of the default state and back, and four seconds are
 * run while the farthest distance from the start is noted.
 */
using Orvex.Utility;
using Orvex.ZGame;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Fights;

/// <summary>
/// xUnit does not run classes of one collection side by side, which matters because the yard works
/// on shared instances.
/// </summary>
[Collection(nameof(Yard))]
public sealed class ConfusionTests
{
    const float Range = 2, Away = 6;

    [Theory]
    [InlineData(EBuffEffectConfusionType.EBECPlayMove, 1.5f, Away + 0.5f)]
    [InlineData(EBuffEffectConfusionType.EBECPlayRandMove, 0.5f, Range + 0.5f)]
    [InlineData(EBuffEffectConfusionType.EBECPlaySkill, 0, 0.01f)]
    public void A_confused_player_goes_to_the_attacker_or_about_and_again_after_a_jump(EBuffEffectConfusionType type, float least, float most)
    {
        using var fight = new FightYard();
        var (player, start) = (fight.Player, fight.Ground.Position);
        var attacker = fight.AddMonster(start + new Vector3(Away, 0, 0));
        player.SetAttr(EAttrLocalType.EIsConfusion, true);
        player.SetAttr(EAttrLocalType.EConfusionType, (int)type);
        player.SetAttr(EAttrLocalType.EConfusionRandRadius, Range);
        player.SetAttr(EAttrLocalType.EConfusionFireUuid, attacker.Uuid);
        // The confusion must start again whenever the default state is entered anew, so the player
        // leaves it and returns twice.
        for (var time = 0; time < 2; time++)
        {
            player.PlayerCtrlComp!.ForceSwitchState(EActorState.ActorStateRush);
            player.PlayerCtrlComp.ForceSwitchState(EActorState.ActorStateDefault);
        }
        var farthest = 0f;
        // The farthest point counts and not the last one, since a player who wanders may end near
        // his start.
        fight.Go(default, 4, 60, () => farthest = MathF.Max(farthest, ZMathExtension.GetHorizontalDistance(fight.Ground.Position, start)));
        Assert.InRange(farthest, least, most);
        // The attacker is 6 away and the player must have come at least 1.5 nearer, so less than
        // 4.5 remains.
        if (type == EBuffEffectConfusionType.EBECPlayMove)
            Assert.True(ZMathExtension.GetHorizontalDistance(fight.Ground.Position, attacker.GetLocalAttrVirtualPos()) < Away - least);
    }
}
