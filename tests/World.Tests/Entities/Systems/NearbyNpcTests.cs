/*
 * Checks at which distances the name of a villager is shown. Two systems watch the positions of
 * player and villagers, and IsNamedFrom moves the player, runs a frame and reads the result for
 * the distance source alone. The answer depends on where the player was before, so the order of
 * distances matters.
 */
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using VeltEngine.Container;
using Zproto;

namespace World.Tests;

public sealed class NearbyNpcTests : IDisposable
{
    readonly Scene scene = new(builder =>
    {
        builder.Register(typeof(ZPureEntityQuery<PlayerEntityTag, LocalAttrVirtualPosComponent>), Lifetime.Singleton).AsInterfaces();
        builder.Register(typeof(ZPureEntityQuery<NpcEntityTag, LocalAttrVirtualPosComponent>), Lifetime.Singleton).AsInterfaces();
        builder.RegisterEntryPoint<PlayerPosAttrWatcherSystem>();
        builder.RegisterEntryPoint<NpcPosAttrWatcherSystem>();
    });

    public void Dispose() => scene.Dispose();

    [Fact]
    public void Names_of_villagers_come_within_10_metres_and_go_beyond_12()
    {
        scene.Get<IEnumerable<ITickable>>();
        var player = Scene.Add<PlayerEnt>(EEntityType.EntChar, 9);
        Scene.Entities.PlayerUuid = player.Uuid;
        var npc = Scene.Add<NpcEnt>(EEntityType.EntNpc, 1);
        npc.UpdateView(true);
        // 11 appears twice with different answers: coming from 40 it is still too far, coming from
        // 10 it is still near enough. 10 itself shows the name, and 12 hides it.
        Assert.Equal("False False True True True False", string.Join(' ', new[] { 40, 11f, 10, 11, 11.9f, 12 }.Select(IsNamedFrom)));

        // Brings the name back first, so that its loss below is due to the view and not to the
        // distance.
        IsNamedFrom(5);
        npc.UpdateView(false);
        Assert.False(IsNamedFrom(5));

        bool IsNamedFrom(float distance)
        {
            player.SetLocalAttrVirtualPos(new(distance, 0, 0));
            // The new position goes through PostTick before the systems run in Update.
            scene.Get<IPostTickable>().PostTick();
            scene.Update(0.1f, player, npc);
            return HudUtility.CheckHudCanDisplay(npc.Model, EHudDisplaySource.ENpcDistance);
        }
    }
}
