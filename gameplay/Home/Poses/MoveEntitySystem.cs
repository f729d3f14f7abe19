/*
 * On each tick, takes TargetPosition over into CurPosition for pieces marked dirty and clears the
 * mark. Reading first means that unmarked pieces are never opened for writing.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using VeltEngine.Container;

namespace Orvex.ZGame.Home;

[RegisterService]
public sealed class MoveEntitySystem(IPureEntityQuery<MoveComponent, HouseItemDataComponent> query) : ZSystemBase, ITickable
{
    public void Tick()
    {
        foreach (var item in query)
            if (item.Read<MoveComponent>().Value.IsDirty)
            {
                using var move = item.Write<MoveComponent>();
                (move.Value.CurPosition, move.Value.IsDirty) = (move.Value.TargetPosition, false);
            }
    }
}
