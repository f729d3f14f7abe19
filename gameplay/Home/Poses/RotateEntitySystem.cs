/*
 * On each tick, takes TargetRotation over into CurRotation for pieces marked dirty and clears the
 * mark. Reading first means that unmarked pieces are never opened for writing.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using VeltEngine.Container;

namespace Orvex.ZGame.Home;

[RegisterService]
public sealed class RotateEntitySystem(IPureEntityQuery<RotateComponent, HouseItemDataComponent> query) : ZSystemBase, ITickable
{
    public void Tick()
    {
        foreach (var item in query)
            if (item.Read<RotateComponent>().Value.IsDirty)
            {
                using var turn = item.Write<RotateComponent>();
                (turn.Value.CurRotation, turn.Value.IsDirty) = (turn.Value.TargetRotation, false);
            }
    }
}
