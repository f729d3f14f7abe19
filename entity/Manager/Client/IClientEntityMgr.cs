/*
 * Lets callers register a scene's configured entities in the view grid, switch triggered ones on
 * and off, look up an entity's group, and summon or remove entities.
 */
using Zproto;

namespace Orvex.ZGame;

public interface IClientEntityMgr
{
    void InitEntitiesCell(int sceneId);

    void CreateClientEntityByTrigger(long uuid);

    void RemoveClientEntityByTrigger(long uuid);

    bool TryGetEntityGroupInfo(ZEntity ent, out int groupId, out int count, out Vector3 center);

    long SummonClientEntity(EEntityType entityType, int cfgId, Vector3 pos, Quaternion rot, long summonerUuid, bool checkInView, bool removeWithSummoner, HomeEntityData? home = null);

    void RemoveClientEntity(long uuid, Zproto.EDisappearType disappearType);
}
