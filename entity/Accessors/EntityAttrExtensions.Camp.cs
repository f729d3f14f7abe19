/*
 * Writes an entity's camp id, announced in the way the caller chooses; a null entity is passed
 * over.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

public static partial class EntityAttrExtensions
{
    public static void SetCampId(this ZPureEntity? entity, int campId, WriteNotify notify)
    {
        if (entity == null)
            return;
        using var writer = entity.PureComponents.Write<CampComponent>(notify);
        writer.Value.CampId = campId;
    }
}
