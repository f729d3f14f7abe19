/*
 * Builds what a zone consists of when its model is loaded, and takes it down again on unload.
 * OnLoaded reads the zone's row, chooses a layer, sets up the ZoneLogicTrigger and adds a
 * collider, a custom shape or a ring of walls. It then registers the trigger with the client
 * trigger manager, starts the effect and hooks up quests and debug markers. OnUnload undoes each
 * of these; parts_, trigger_ and effectIdCache_ hold what it needs for that.
 */
using DAraz;
using Halvor;
using Orvex.Utility;
using Orvex.ZEffect;
using VeltEngine;
using ZPhysx.Velt;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Gives a zone its volume: one that notices who comes, or a wall.</summary>
public sealed partial class ZoneSetComp : ZModelComp
{
    /// <summary>Volume or walls.</summary>
    readonly List<Scenode> parts_ = [];
    /// <summary>
    /// 0 while no effect has been started.
    /// </summary>
    long effectIdCache_;
    ZoneLogicTrigger? trigger_;

    public override EModelLod CullLod => EModelLod.ECulling;

    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;

    public override EEntityType? OnlyFor => EEntityType.EntZone;

    protected override void OnLoaded()
    {
        base.OnLoaded();
        // The checks come before anything is created or registered, so a failed load leaves
        // trigger_ null and parts_ empty.
        if (Model.ModelGoComp is not ModelGoComp { UGo: { } go } || !go)
        {
            ZDebug.LogError("create zone false,can not find model target");
            return;
        }
        if (Model.Host is not { } host || host.GetComponent<ZoneComp>() is not { ZoneConfig: { } config } zone)
        {
            ZDebug.LogError("can not find zone entity, entId={0}, sceneId={1}", Model.Host?.EntId, SceneMgr.Instance.SceneId);
            return;
        }
        if (!SceneConfigMgr.Instance.TryGetZoneEntity(host.EntId, out var row, false))
        {
            ZDebug.LogError("can not find zone entity config, entId={0}, sceneId={1}", host.EntId, SceneMgr.Instance.SceneId);
            return;
        }
        go.Transform.Rotation = zone.Rotation;
        var (type, shape, size) = ((ZoneDataTypeMask)row.DataType, (ZoneShape)row.Shape, config.ZoneParam);
        var isWall = type.HasFlag(ZoneDataTypeMask.AreaWallMask);
        // A zone that is no wall gets the trigger layer. A wall gets the block layer if it also
        // stops the camera, otherwise the air wall layer.
        var layer = !isWall ? ZLayerUtils.LAYER_LOGICTRIGGER : type.HasFlag(ZoneDataTypeMask.CameraBlockMask) ? ZLayerUtils.LAYER_BLOCK : ZLayerUtils.LAYER_AIRWALL;
        // Has to happen before FillVolume, which copies the object's layer to the volume it
        // creates.
        Model.SetAttrGoLayer(layer);
        ZLayerUtils.SetLayerRecursive(go.Transform, layer, true);

        var trigger = trigger_ = ZoneLogicTrigger.AddZoneLogicTrigger(go, host);
        (trigger.InsightVisible, trigger.IsSoftAirWall, trigger.SoftWallThickness) = (config.InsightVisible, config.IsSoftAirWall, size.X);
        // Off only for walls on the block layer; air walls keep it on.
        trigger.Enabled = !isWall || layer == ZLayerUtils.LAYER_AIRWALL;
        // For shapes other than circle and rectangle this adds nothing and returns a scale of 1;
        // custom shapes and ring walls are built just below.
        var scale = FillVolume(go, shape, size, !isWall);
        if (shape == ZoneShape.Custom)
            ZoneLogicTrigger.CreateCustomShape(trigger, [.. row.ZoneParam], isWall, row.IsSoftAirWall);
        else if (shape == ZoneShape.Ring && isWall)
            createRingAirWall(go.Transform, size.X / 2, size.Y / 2, size.Z, layer);
        // Zones with none of these three flags are not registered with the manager at all.
        if ((type & (ZoneDataTypeMask.ClientNotifyServerMask | ZoneDataTypeMask.OnlyServerTriggerMask | ZoneDataTypeMask.ClientTriggerMask)) != 0)
        {
            // FillVolume makes no volume for a ring, so the manager's ring check reports the
            // player through OnTriggerFromOther, which passes on no collider.
            if (shape == ZoneShape.Ring)
                ZClientLogicTriggerMgr.Instance.AddRingTrigger(host.Uuid, host.GetLocalAttrVirtualPos(), size, trigger.OnTriggerFromOther);
            ZClientLogicTriggerMgr.Instance.AddLogicTrigger(host.Uuid, trigger);
        }
        PlayEffect(row, config, scale);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.QuestZoneDataChanged, onQuestsChanged_);
        // Called once by hand, since quest data that was there before the subscription raises no
        // event for it.
        refreshQuestCheck();
        markersChanged_ += RefreshMarker;
        RefreshMarker();
    }

    protected override void OnUnload()
    {
        markersChanged_ -= RefreshMarker;
        RemoveMarker();
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.QuestZoneDataChanged, onQuestsChanged_);
        // Must run before trigger_ is set to null, because the requests are withdrawn through it.
        clearTriggerRequest();
        if (Model.Host is { } host)
        {
            ZClientLogicTriggerMgr.Instance.RemoveRingTrigger(host.Uuid);
            ZClientLogicTriggerMgr.Instance.RemoveClientLogicTrigger(host.Uuid);
        }
        // If the player is still inside, this reports that he has left.
        if (trigger_)
            trigger_!.OnUnload();
        trigger_ = null;
        // A part may already have been destroyed in the meantime; the test skips it.
        foreach (var part in parts_)
            if (part)
                VeltObject.Destroy(part);
        parts_.Clear();
        if (effectIdCache_ != 0)
            Model.FireEvent(EEventLocalType.EffectDelete, effectIdCache_);
        effectIdCache_ = 0;
        base.OnUnload();
    }

    /// <summary>Puts a collider of the zone's shape and size below its object.</summary>
    /// <returns>what the size of 1 is multiplied with</returns>
    Vector3 FillVolume(Scenode go, ZoneShape shape, Vector3 size, bool isTrigger)
    {
        if (shape is not (ZoneShape.Circle or ZoneShape.Rectangle))
            return Vector3.One;
        // A body's colliders tell its object.
        if (isTrigger && go.GetComponent<RigidBodyProxy>() is null)
            go.AddComponent<RigidBodyProxy>();
        var volume = new Scenode("volume") { Layer = go.Layer };
        parts_.Add(volume);
        volume.Transform.SetParent(go.Transform, false);
        // Raised by half the height so that the volume stands on the zone's origin: a height of 6
        // puts its centre at 3.
        volume.Transform.LocalPosition = new(0, size.Z / 2, 0);
        // size holds width, depth and height, while the engine's Y points up, so a box of (10, 4,
        // 6) is scaled by (10, 6, 4). A circle uses size.X as its diameter in both horizontal
        // directions.
        var scale = volume.Transform.LocalScale = ScaleOf(shape, size);
        if (shape == ZoneShape.Circle)
        {
            var cylinder = volume.AddComponent<ConvexColliderProxy>();
            cylinder.IsTrigger = isTrigger;
            cylinder.Mesh = MeshColliderExt.StandardCylinder;
        }
        else
            volume.AddComponent<BoxColliderProxy>().IsTrigger = isTrigger;
        return scale;
    }

    /// <summary>Of the standard cylinder, or of a box with edges of 1.</summary>
    static Vector3 ScaleOf(ZoneShape shape, Vector3 size) =>
        shape == ZoneShape.Circle ? new(size.X, size.Z / MeshColliderExt.StandardCylinderHeight, size.X) : new(size.X, size.Z, size.Y);

    void PlayEffect(ZoneEntityTableBase row, IEntityConfig config, Vector3 scale)
    {
        if (!ZoneTableBase.Rows.TryGetValue(row.Id, out var kind, false) || string.IsNullOrEmpty(kind.EffectPath))
            return;
        var effect = EffectContext.Rent(kind.EffectPath, EEffectType.Normal, EShowInfoType.EAttack);
        (effect.BindTrans, effect.DestroyTime, effect.Scale) = ("root_point", -1, config.ScaleEffect ? scale : Vector3.One);
        // Kept because OnUnload deletes the effect by this id.
        effectIdCache_ = effect.Uid;
        ZEffectManager.Instance.AddEffect(Model, effect);
    }
}
