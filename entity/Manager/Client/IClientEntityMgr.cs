using Zproto;

namespace Orvex.ZGame;

/// <summary>Makes and removes entities that no server knows of.</summary>
public interface IClientEntityMgr
{
    void CreateClientEntityByTrigger(long uuid);

    void RemoveClientEntityByTrigger(long uuid);

    void InitEntitiesCell(int sceneId);

    /// <param name="checkInView">out of view there will be none</param>
    /// <param name="removeWithSummoner">it goes when the summoner goes</param>
    /// <returns>the uuid that the entity will have</returns>
    long SummonClientEntity(EEntityType entityType, int cfgId, Vector3 pos, Quaternion rot, long summonerUuid, bool checkInView, bool removeWithSummoner);

    void RemoveClientEntity(long uuid, Zproto.EDisappearType disappearType);
}
