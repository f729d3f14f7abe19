/*
 * Handles notifications about the home: writes the new data into the player's home through
 * EntityAttrExtensions, passes decorations to the room renderer if there is one, and publishes
 * events. The player is looked up anew for each notification; while there is none, that update is
 * skipped and the rest still runs.
 */
using Orvex.ZGame;
using Orvex.ZGame.Home;
using Quilmet.ZRpc;
using Tiderun;
using Zproto;

namespace Zservice;

/// <summary>Changes of the player's home.</summary>
public sealed class GrpcCommunityNtfImpl(HouseRenderMgr? rooms = null) : IGrpcCommunityNtfStub
{
    static PlayerEnt? Player => ZEntityMgr.Instance.PlayerEnt;

    public void NotifyHomelandBuildFurnitureOp(IStubCall call, NotifyHomelandBuildFurnitureOpRequest? request) =>
        GlobalBroker.GetPublisher<BuildFurnitureInfoChangeEvent>().Publish(new(request!.BuildFurnitureInfos));

    public void NotifyCommunityHomeLandDecorationInfo(IStubCall call, NotifyCommunityHomeLandDecorationInfoRequest? request)
    {
        // The rooms come first, because the player's update moves LamplightInfo out of the message
        // and leaves null there.
        rooms?.UpdateHomelandDecorationInfo(request!.DecorationInfo);
        Player?.UpdateDecorationInfo(request!.DecorationInfo, request.IsOuter);
        // Comes last, since both calls above still read the object.
        HomelandDecorationInfo.Return(ref request!.DecorationInfo);
    }

    public void NotifyCommunityHomeLandHousingTypeUpdate(IStubCall call, NotifyCommunityHomeLandHousingTypeUpdateRequest? request) =>
        Player?.UpdateHousingType(request!.NewHousingType);

    public void NotifyCommunityHomeLandUnlockedAreasUpdate(IStubCall call, NotifyCommunityHomeLandUnlockedAreasUpdateRequest? request)
    {
        Player?.UpdateUnlockedAreas(request!.UnlockOuterAreas);
        // The home may hold this list now, so the message lets go of it; whoever reads the message
        // after this handler finds null.
        request!.UnlockOuterAreas = null!;
        // Published after the update, so that a handler which reads the home finds the new areas.
        GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeHomeAreaUnlock, 0));
    }
}
