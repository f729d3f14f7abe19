/*
 * Moves the preview of a piece to a target, or back to its start on undo, and marks it as not
 * updated when executed.
 */
using Orvex.Utility;

namespace Orvex.ZGame.Home;

sealed class PreviewMoveCommand(HouseItemEnt entity, Vector3 target, Vector3 start) : Command
{
    public override void Excute()
    {
        MoveTo(target);
        entity.SetHomeServerUpdateState(EntityServerUpdateState.NotUpdated);
    }

    public override void Undo() => MoveTo(start);

    void MoveTo(Vector3 position)
    {
        // Taken by ref, so that the component itself changes and not a copy.
        ref var preview = ref entity.PureComponents.Get<PreviewMoveComponent>();
        (preview.TargetPosition, preview.IsDirty) = (position, true);
    }
}
