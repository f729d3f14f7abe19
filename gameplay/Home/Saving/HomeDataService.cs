/*
 * Keeps which home and land are being edited, answers questions about rights and unlocked areas
 * from the player's homeland data, and passes structure changes from messages on to the entity
 * service. SetIsEditing opens and closes a session, and the saving methods send to the
 * EditingHomeId it sets. The message subscription lasts from construction until the service is
 * disposed.
 */
using DAraz;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;

namespace Orvex.ZGame.Home;

[RegisterService]
public sealed partial class HomeDataService : ZSystemBase, IHomeDataService
{
    readonly IEntityService entityService_;
    readonly IPlayerEntityService playerEntityService_;
    readonly IPublisher<EnterEditStateMessage> enterEditStateMessagePublisher_;
    bool isEditing_;

    public HomeDataService(IEntityService entityService, IPlayerEntityService playerEntityService, ISubscriber<CommunityStructureUpdateMessage> structures,
        IPublisher<EnterEditStateMessage> enterEditStateMessagePublisher)
    {
        (entityService_, playerEntityService_, enterEditStateMessagePublisher_) = (entityService, playerEntityService, enterEditStateMessagePublisher);
        structures.Subscribe(onCommunityStructureUpdate).DisposeWith(this);
    }

    public long EditingHomeId { get; private set; }

    public int EditingLandId { get; private set; }

    /// <summary>
    /// Null while there is no player entity or no homeland data; the three queries below then
    /// answer false.
    /// </summary>
    HomelandBaseInfo? Home => playerEntityService_.PlayerEntity?.GetHomelandBaseInfo();

    public void SetIsEditing(bool isEditing, long homeId, int landId)
    {
        (isEditing_, EditingHomeId, EditingLandId) = (isEditing, homeId, landId);
        // RestoreRemoved sends to the current EditingHomeId, so a batch left from another home
        // would be set up in the wrong one.
        removed_.Clear();
        // Leaving publishes the default message, without the ids that were passed in.
        enterEditStateMessagePublisher_.Publish(isEditing ? new(homeId, landId, true) : default);
    }

    public bool CheckIsEditing(bool logError)
    {
        if (!isEditing_ && logError)
            ZDebug.LogError("not editing home!");
        return isEditing_;
    }

    /// <summary>
    /// Each lookup has to succeed: an unknown person, missing rights or a missing entry counts as
    /// not allowed.
    /// </summary>
    public bool CheckCharHasHomeAuthority(ECommunityPlayerAuthorityType authorityType, long charId) =>
        Home is { } home && home.Cohabitant.TryGetValue(charId, out var person)
        && person.PlayerAuthorityInfo is { } rights && rights.Authority.TryGetValue((int)authorityType, out var isAllowed) && isAllowed;

    public bool IsCharHomeCohabitant(long charId) => Home?.Cohabitant.ContainsKey(charId) == true;

    public bool IsHomeAreaUnlock(int areaId) => Home?.UnlockedAreas.Contains(areaId) == true;

    /// <summary>
    /// A delete needs just the uuid. Other changes are taken when the message's house is the very
    /// one known under its home id.
    /// </summary>
    void onCommunityStructureUpdate(CommunityStructureUpdateMessage update)
    {
        if (update.OpType == StructureOpType.StructureOpTypeDelete)
            entityService_.DestroyEntityByServer(update.Uuid);
        // A house that is still to come brings its furniture along.
        else if (update is { Structure: { } structure, HouseEnt: { } house } && entityService_.TryGetHouseEntByHomeId(house.GetHomeId(), out var known) && known == house)
            entityService_.UpdateEntityByServer(update.Uuid, structure, house.GetHomeId(), house);
    }
}
