using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame.Home;

/// <summary>Models of furniture stand where the player puts them, unless they are being dragged.</summary>
[RegisterService]
public sealed class HouseItemModelSystem : ZSystemBase
{
    public HouseItemModelSystem(ISubscriber<EntityPreviewMoveMessage> moves, ISubscriber<EntityPreviewRotateMessage> turns, IEntityService entityService)
    {
        moves.Subscribe(move => Resting(entityService, move.Uuid)?.SetAttrGoPosition(move.Position)).DisposeWith(this);
        turns.Subscribe(turn => Resting(entityService, turn.Uuid)?.SetAttrGoRotation(turn.Rotation)).DisposeWith(this);
    }

    static ZModelHouseItem? Resting(IEntityService entityService, long uuid) =>
        entityService.GetEntity(uuid, false)?.Model is ZModelHouseItem model && !model.GetModelIsDragging() ? model : null;
}
