/*
 * Calls the bridge that scripts use on a signed-in player standing on the ground, and checks that
 * moving, turning and setting the hour take effect at once, without a frame in between.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using Zproto;

namespace Client.Tests;

/// <summary>What scripts ask of a player who stands in the world.</summary>
[Collection(nameof(RunningGame))]
public sealed class ScriptedPlayerTests(RunningGame game)
{
    [Fact]
    public void Scripts_place_and_turn_the_player_and_set_the_hour()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var host = world.SignIn("puppet");
        world.StepUntil(() => host.IsInScene && !StageMgr.Instance.IsLoading && LuaAsyncBridge.IsPlayerOnGround());
        var player = ZEntityMgr.Instance.PlayerEnt!;
        Assert.Equal(ECheckEnterResult.ESuccess, LuaAsyncBridge.CanPlayerEnterState((int)EActorState.ActorStateJump));

        // 30 metres up, so that the player must first leave the ground and then land.
        var (place, turned) = (player.GetLocalAttrVirtualPos() + new Vector3(2, 30, 0), Quaternion.Euler(0, 90, 0));
        LuaAsyncBridge.SetEntityMove(player, place);
        LuaAsyncBridge.SetEntityRotation(player, turned);
        Assert.Equal((place, place), (player.GetLocalAttrVirtualPos(), player.GetAttrGoPosition()));
        Assert.InRange(Quaternion.Angle(turned, player.GetAttrGoRotation()), 0, 0.1f);
        world.StepUntil(() => !LuaAsyncBridge.IsPlayerOnGround());
        world.StepUntil(() => LuaAsyncBridge.IsPlayerOnGround());

        // Without this the server's time could replace the hour set here; it is turned on again at
        // the end for whoever uses the game next.
        LuaAsyncBridge.SetWeatherIsUpdateFromServer(false);
        LuaAsyncBridge.SetCurWeatherTime(23);
        var late = LuaAsyncBridge.GetCurWeatherTime24();
        LuaAsyncBridge.SetCurWeatherTime(1);
        // From 23 to 1 the hour must drop by at least 12: if late is 23, anything from 0 to 11
        // passes.
        Assert.InRange(LuaAsyncBridge.GetCurWeatherTime24(), 0, late - 12);
        LuaAsyncBridge.SetWeatherIsUpdateFromServer(true);
    }
}
