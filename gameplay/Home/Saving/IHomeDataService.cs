using Zproto;

namespace Orvex.ZGame.Home;

/// <summary>Which home is edited, what of it is saved, and who may do what there.</summary>
public interface IHomeDataService
{
    void SaveEntity(long uuid);

    /// <returns>false without a connection: nothing is saved</returns>
    bool SaveSelectEntities();

    /// <summary>Whether there is something to set up again.</summary>
    bool HasRemoved { get; }

    /// <summary>Sets up again what was removed last, as it was.</summary>
    void RestoreRemoved();

    void SetIsEditing(bool isEditing, long homeId, int landId);

    long EditingHomeId { get; }

    int EditingLandId { get; }

    bool CheckIsEditing(bool logError);

    /// <summary>Of somebody who lives in the player's home.</summary>
    bool CheckCharHasHomeAuthority(ECommunityPlayerAuthorityType authorityType, long charId);

    bool IsCharHomeCohabitant(long charId);

    bool IsHomeAreaUnlock(int areaId);
}
