/*
 * Finds entities by their uuid, or by type and id within a level, where the result can be null.
 */
using System.Diagnostics.CodeAnalysis;

namespace Orvex.ZGame;

public interface IEntityMgr
{
    ZEntity? GetEntity(long uuid);

    bool TryGetEntity(long uuid, [NotNullWhen(true)] out ZEntity? entity);

    ZEntity? GetLevelEntity(int entType, int entId, bool checkIsClient = false);

    long GetLevelEntityUuid(int entType, int entId, bool checkIsClient = false);
}
