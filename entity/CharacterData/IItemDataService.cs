/*
 * Lets callers find an item's config id by uuid, and count items by config id or by type.
 */
namespace Orvex.ZGame;

/// <summary>What the player carries.</summary>
public interface IItemDataService
{
    bool TryGetItemIdByUuid(long uuid, out int configId, bool logError = true);

    long TryGetItemCountByConfigID(int configID);

    long TryGetItemCountByType(int type);
}
