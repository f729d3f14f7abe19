using Orvex.Utility;
using Quilmet.ZRpc;
using VeltEngine;
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;
using Zproto;
using Zservice;

namespace Orvex.ZGame;

/// <summary>Notices who walks into a zone and out of it, and tells the scripts and the server about the player.</summary>
public sealed partial class ZoneLogicTrigger : VeltBehaviour, ITriggerEnterListener, ITriggerExitListener
{
    const int EnterEvent = 2, ExitEvent = 3;

    static readonly HashSet<int> inZoneSet_ = [];
    static int inZoneId_;

    /// <summary>Whoever has several colliders is here several times.</summary>
    readonly List<long> entitiesIdInZone_ = [];

    /// <summary>The player's own, and that of a mount which he steers; each as often as it touches the zone.</summary>
    readonly List<ulong> controllersInZone_ = [];

    int zoneEntId_;
    long zoneUuid_, zoneCfgUuid_;
    EEntitySourceType sourceType_;

    /// <summary>The player is inside, as far as anybody has been told.</summary>
    bool enterState_;

    /// <summary>He was carried in, and counts only once he is on foot.</summary>
    bool isCarried_;

    /// <summary>Only for those with insight.</summary>
    public bool InsightVisible { get; set; }

    public static ZoneLogicTrigger AddZoneLogicTrigger(Scenode target, ZEntity zone)
    {
        var trigger = target.GetComponent<ZoneLogicTrigger>() ?? target.AddComponent<ZoneLogicTrigger>();
        (trigger.zoneUuid_, trigger.zoneCfgUuid_, trigger.zoneEntId_, trigger.sourceType_) = (zone.Uuid, zone.ConfigUuid, zone.EntId, zone.SourceType);
        return trigger;
    }

    /// <summary>The one that the player has walked into last; 0 after he has left any.</summary>
    public static int GetCurrentInZoneId() => inZoneId_;

    public static bool IsPlayerInZone(int zoneUid) => inZoneSet_.Contains(zoneUid);

    public IEntityConfig? GetZoneConfig() => SceneConfigMgr.Instance.TryGetEntityRow(zoneCfgUuid_, out var row, zoneEntId_, sourceType_, false) ? row : null;

    public void OnZTriggerEnter(Collider other)
    {
        onTrigger(true, other);
        if (PhysxExt.GetLayer(other) == ZLayerUtils.LAYER_CONTROLLER)
        {
            controllersInZone_.Add(other.ObjectId);
            onEntityEnter(ZEntityMgr.Instance.MainEntUuid);
        }
        else if (ZColliderMgr.Instance.TryGetUuidByCollider(other, out var uuid))
            onEntityEnter(uuid);
    }

    public void OnZTriggerExit(Collider other)
    {
        // One that has ceased to be no longer tells whose it was.
        if (controllersInZone_.Remove(other.ObjectId))
        {
            onEntityLeave(ZEntityMgr.Instance.MainEntUuid);
            if (controllersInZone_.Count == 0)
                Leave();
        }
        else if (ZColliderMgr.Instance.TryGetUuidByCollider(other, out var uuid))
            onEntityLeave(uuid);
    }

    /// <summary>Somebody else has noticed the player.</summary>
    public void OnTriggerFromOther(bool isEnter) => onTrigger(isEnter, null);

    /// <summary>The zone goes, with the player in it or not.</summary>
    public void OnUnload()
    {
        Leave();
        CleanUp();
    }

    protected override void OnDisable()
    {
        // Meanwhile nobody tells who goes.
        controllersInZone_.Clear();
        Leave();
    }

    protected override void OnDestroy()
    {
        Leave();
        CleanUp();
        entitiesIdInZone_.Clear();
        fireEventRequests_.Clear();
    }

    protected override void Update()
    {
        if (isCarried_ && ZEntityMgr.Instance.PlayerEnt is { IsRiding: false })
        {
            isCarried_ = false;
            if (controllersInZone_.Count > 0 && !enterState_ && MayEnter())
                Enter(true);
        }
        StayInSoftWall();
    }

    /// <param name="other">null if no collider says so</param>
    void onTrigger(bool isEnter, Collider? other)
    {
        if (other is { IsValid: true } && PhysxExt.GetLayer(other) != ZLayerUtils.LAYER_CONTROLLER)
            return;
        if (!isEnter)
            Leave();
        else if (!IsSoftAirWall && IsInVehicle(other))
            isCarried_ = true;
        else if (!enterState_ && MayEnter())
            Enter(other != null);
    }

    static bool IsInVehicle(Collider? other) =>
        other is { IsValid: true } && ZColliderMgr.Instance.TryGetUuidByCollider(other, out var uuid) && ZEntityMgr.Instance.GetEntity(uuid) is { IsInVehicle: true };

    bool MayEnter()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player
            || InsightVisible && player.TryGetAttr<int>(EAttrType.AttrInsightFlag, out var insight) && insight < 1)
            return false;
        return ZEntityMgr.Instance.GetEntity(zoneUuid_) is not { } zone
            || zone.IsSameSceneDimension && (GetZoneConfig() is not { } config || (config.CampUsable & 1 << (int)ZCampMgr.Instance.GetCampRelation(zone, player, false)) != 0);
    }

    void Enter(bool isWalking)
    {
        enterState_ = true;
        inZoneId_ = zoneEntId_;
        if (inZoneSet_.Add(zoneEntId_))
            CallLuaBridge.SendEvent("ON_ENTER_OR_EXIT_ZONE", true, zoneEntId_);
        if (isWalking && IsSoftAirWall)
            EnterSoftWall();
        Tell(true);
    }

    /// <summary>However it comes to that: nothing of the stay remains.</summary>
    void Leave()
    {
        if (!enterState_)
            return;
        enterState_ = false;
        inZoneId_ = 0;
        if (inZoneSet_.Remove(zoneEntId_))
            CallLuaBridge.SendEvent("ON_ENTER_OR_EXIT_ZONE", false, zoneEntId_);
        LeaveSoftWall();
        Tell(false);
    }

    void Tell(bool isEnter)
    {
        var (config, player) = (GetZoneConfig(), ZEntityMgr.Instance.PlayerEnt);
        var type = (ZoneDataTypeMask)(config?.DataType ?? (int)ZoneDataTypeMask.ClientNotifyServerMask);
        if (player == null || type.HasFlag(ZoneDataTypeMask.OnlyServerTriggerMask))
            return;
        if (type.HasFlag(ZoneDataTypeMask.ClientNotifyServerMask) && ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is { } server)
        {
            var zone = ZEntity.AnalysisUuid(zoneUuid_);
            var info = UserNotifyTriggerInfo.Rent();
            (info.Type, info.TargetUuid) = (isEnter ? ENotifyTrigger.ETypeInZone : ENotifyTrigger.ETypeOutZone, player.Uuid);
            (info.TriggerActorType, info.TriggerActorIsSummon, info.TriggerActorInstanceId, info.TriggerActorTableUid) = (zone.EntityType, zone.IsSummon, zone.InstanceId, zoneEntId_);
            server.UserNotifyTrigger(info);
        }
        if (!type.HasFlag(ZoneDataTypeMask.ClientTriggerMask))
            return;
        var who = new EventEntityParams(player.Uuid, (int)player.EntType, false, player.EntId);
        CallLuaBridge.DispatchEvent(LuaEventDefine.LevelEvent, isEnter ? EnterEvent : ExitEvent, new ZoneEventParams(false, 0, zoneEntId_, who));
        CallLuaBridge.DispatchEvent(LuaEventDefine.LevelEvent, isEnter ? EnterEvent : ExitEvent, new ZoneEventParams(true, config?.GroupId ?? 0, zoneEntId_, who));
    }
}
