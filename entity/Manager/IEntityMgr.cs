using System.Diagnostics.CodeAnalysis;

namespace Orvex.ZGame;

/// <summary>Finds the entities of the scene.</summary>
public interface IEntityMgr
{
    ZEntity? GetEntity(long uuid);

    ZEntity? GetLevelEntity(int entType, int entId, bool checkIsClient = false);

    long GetLevelEntityUuid(int entType, int entId, bool checkIsClient = false);

    /// <summary>Does not find what is about to be removed.</summary>
    bool TryGetEntity(long uuid, [NotNullWhen(true)] out ZEntity? entity);
}
