/*
 * Turns the preview of a piece to a target, or back to its start on undo, and marks it as not
 * updated when executed.
 */
using Orvex.Utility;

namespace Orvex.ZGame.Home;

sealed class PreviewRotateCommand(HouseItemEnt entity, Quaternion target, Quaternion start) : Command
{
    public override void Excute()
    {
        TurnTo(target);
        entity.SetHomeServerUpdateState(EntityServerUpdateState.NotUpdated);
    }

    public override void Undo() => TurnTo(start);

    void TurnTo(Quaternion rotation)
    {
        // Taken by ref, so that the component itself changes and not a copy.
        ref var preview = ref entity.PureComponents.Get<PreviewRotateComponent>();
        (preview.TargetRotation, preview.IsDirty) = (rotation, true);
    }
}
