/*
 * Each tick has the NPCs marked dirty check their nearness once. PlayerPosAttrWatcherSystem sets
 * that mark when the player moves.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using VeltEngine.Container;

namespace Orvex.ZGame;

/// <summary>Villagers look whether the player is near, once after he or they have moved.</summary>
[RegisterService]
public sealed class NpcPosAttrWatcherSystem(IPureEntityQuery<NpcEntityTag, LocalAttrVirtualPosComponent> npcQuery_) : ZSystemBase, ITickable
{
    public void Tick()
    {
        foreach (var aspect in npcQuery_)
        {
            // Those skipped here keep their mark and are checked once they need updates again.
            if (aspect.Entity is not NpcEnt npc || !ZEntityHelper.GetEntityNeedUpdate(npc))
                continue;
            ref var place = ref npc.PureComponents.Get<LocalAttrVirtualPosComponent>();
            if (!place.IsDirty)
                continue;
            // Cleared through the ref in the stored component, and before the check, so a mark set
            // during it lasts until the next tick.
            place.IsDirty = false;
            npc.NpcBehaviorComp?.CheckNpcHudNear();
        }
    }
}
