/*
 * Passes object states on to the optional manager in objects; without it nothing happens. Full
 * lists go over in one call to an UpdateAll method, while changes go entry by entry.
 */
using Quilmet.ZRpc;
using Zproto;

namespace Zservice;

public sealed partial class WorldNtfImpl
{
    public void SyncPersonalObject(IStubCall call, ScenePersonalObject? vDatas) => objects?.UpdateAllPersonEntityData(vDatas!.PersonalObjData);

    public void PersonalObjectUpdate(IStubCall call, ServerStateObjectInteractionParam? vParam) => objects?.UpdatePersonEntityData(vParam!);

    public void PersonalGroupObjectUpdate(IStubCall call, ServerStateObjectInteractionList? vParamList)
    {
        if (vParamList != null)
            foreach (var entry in vParamList.PersonalObjList)
                objects?.UpdatePersonEntityData(entry);
    }

    /// <summary>
    /// The message has the same type as for a personal group, so PersonalObjList holds shared
    /// states here; only the method called tells them apart.
    /// </summary>
    public void ServerStateObjectUpdate(IStubCall call, ServerStateObjectInteractionList? vObject)
    {
        if (vObject != null)
            foreach (var entry in vObject.PersonalObjList)
                objects?.UpdateServerStateEntityData(entry);
    }

    public void SyncAllServerStateObject(IStubCall call, ServerStateObjectInteractionList? vObject)
    {
        if (vObject != null)
            objects?.UpdateAllServerStateEntityData(vObject.PersonalObjList);
    }
}
