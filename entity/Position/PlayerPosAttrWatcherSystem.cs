using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>When the player moves, the NPCs around him are nearer or farther. They look at it in their own time.</summary>
[RegisterService(Order = -1)]
public sealed class PlayerPosAttrWatcherSystem : ZSystemBase
{
    public PlayerPosAttrWatcherSystem(
        IPureEntityQuery<PlayerEntityTag, LocalAttrVirtualPosComponent> playerQuery, IPureEntityQuery<NpcEntityTag, LocalAttrVirtualPosComponent> query) =>
        playerQuery.Subscribe<PureComponentChangedEvent<LocalAttrVirtualPosComponent>>(_ =>
        {
            foreach (var npc in query)
                if (npc.Entity is NpcEnt { IsInView: true })
                    npc.Entity.PureComponents.Get<LocalAttrVirtualPosComponent>().IsDirty = true;
        }).DisposeWith(this);
}
