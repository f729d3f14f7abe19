/*
 * Keeps at most one summoned model of each type for an entity, in a dictionary keyed by both.
 * SummonModel clears that place, generates the new model with attributes taken from the host, then
 * enters it. A dismissed mount may move from summoned to leaving, where it stays until its timer
 * or a later call for the entity's mount ends it. The other types are recycled at once.
 */
using DAraz.Timer;
using Orvex.ZGame.Pure;
using System.Diagnostics.CodeAnalysis;

namespace Orvex.ZGame;

// What an entity has beside its own body: the mount that it rides, and the spirits and plants that it calls.
partial class ZModelManager
{
    /// <summary>
    /// RecycleSummonModel(entity) walks this list, so a type that is missing here would stay behind
    /// in summoned.
    /// </summary>
    static readonly ESummonModelType[] summonTypes = [ESummonModelType.EResonance, ESummonModelType.ERide, ESummonModelType.EPlant];

    readonly Dictionary<(ZEntity, ESummonModelType), ZModel> summoned = [];
    /// <summary>
    /// Holds mounts only, one for an entity at most, together with the timer that will recycle
    /// them.
    /// </summary>
    readonly Dictionary<ZEntity, (ZModel Model, ulong Timer)> leaving = [];
    /// <summary>
    /// Made at the first use and kept, so that scheduling doesn't create a new delegate each time.
    /// </summary>
    ZTimerCallback1<ZEntity>? endLeaving;

    /// <summary>Takes the place of the one that the entity has; null if the new one could not be made.</summary>
    public ZModel? SummonModel(ZEntity entity, int modelId, ESummonModelType summonType, int matId, bool ignoreAnimTemplate, Action<ZModel>? onLoaded = null)
    {
        // The place must be free before the Add below, which throws on a key that is present. If
        // generating fails afterwards, the entity is left without a model of this type.
        RecycleSummonModel(entity, summonType, isImmediate: true);
        // The entity must have a Model: layer, rotation and synced attributes come from it, while
        // the position comes from the entity.
        var model = GenerateModelBattle(modelId, entity.Model!.GetAttrGoLayer(), matId, ignoreAnimTemplate, entity.GetAttrGoPosition(), entity.Model!.GetAttrGoRotation(),
            summon => syncModelAttr(summon, entity.Model!, summonType), onLoaded);
        if (model == null)
            return null;
        model.SetModelSummonType(summonType);
        summoned.Add((entity, summonType), model);
        return model;
    }

    public bool TryGetSummonModel(ZEntity entity, ESummonModelType summonType, [NotNullWhen(true)] out ZModel? model) => summoned.TryGetValue((entity, summonType), out model);

    /// <summary>
    /// The first one found wins, in the order resonance, plant, ride: an entity with a plant and a
    /// mount yields the plant.
    /// </summary>
    public bool TryGetSingleSummonModel(ZEntity entity, [NotNullWhen(true)] out ZModel? model) =>
        TryGetSummonModel(entity, ESummonModelType.EResonance, out model) || TryGetSummonModel(entity, ESummonModelType.EPlant, out model) || TryGetSummonModel(entity, ESummonModelType.ERide, out model);

    public bool TryGetAllSummonModel(ZEntity entity, out ZModel? resonanceModel, out ZModel? rideModel, out ZModel? plantModel)
    {
        // Three separate calls rather than a chain of ||, which would stop at the first hit and
        // leave the others unasked.
        TryGetSummonModel(entity, ESummonModelType.EResonance, out resonanceModel);
        TryGetSummonModel(entity, ESummonModelType.ERide, out rideModel);
        TryGetSummonModel(entity, ESummonModelType.EPlant, out plantModel);
        return resonanceModel != null || rideModel != null || plantModel != null;
    }

    /// <summary>A mount that takes its time to vanish.</summary>
    public bool TryGetDelayReturnModel(ZEntity entity, ESummonModelType summonType, [NotNullWhen(true)] out ZModel? model)
    {
        // Types other than ERide never linger, so they give null.
        model = summonType == ESummonModelType.ERide && leaving.TryGetValue(entity, out var mount) ? mount.Model : null;
        return model != null;
    }

    public void RecycleSummonModel(ZEntity entity, ESummonModelType summonType, bool isImmediate = false)
    {
        // Ends a mount that is still vanishing, even if no other is there to dismiss. Otherwise
        // the Add to leaving below would throw when a second mount of the same entity leaves.
        if (summonType == ESummonModelType.ERide)
            EndLeaving(entity);
        if (!summoned.Remove((entity, summonType), out var model))
            return;
        // The mount is already out of summoned here, so only TryGetDelayReturnModel still finds
        // it. The time is multiplied by 1000 for the timer: 2 becomes 2000. Without a configured
        // time above 0 the mount goes at once.
        if (summonType == ESummonModelType.ERide && !isImmediate && ZEntityHelper.TryGetRideModelDisappearCfg(entity, out var show) && show.Time > 0)
            leaving.Add(entity, (model, ZTimer.GloabalTimer.Schedule(endLeaving ??= EndLeaving, entity, (ulong)(show.Time * 1000))));
        else
            RecycleModel(model);
    }

    public void RecycleSummonModel(ZEntity entity)
    {
        // Immediate for the mount too, so nothing of the entity is left in leaving afterwards.
        foreach (var type in summonTypes)
            RecycleSummonModel(entity, type, isImmediate: true);
    }

    public void DestroySummonModel(ZEntity entity, ESummonModelType summonType) => RecycleSummonModel(entity, summonType, isImmediate: true);

    public void DestroySummonModel(ZEntity entity) => RecycleSummonModel(entity);

    void EndLeaving(ZEntity entity)
    {
        // Called by the timer or early by RecycleSummonModel. Whoever comes first removes the
        // entry, and a later call finds nothing, as it does after UnInit cleared the dictionary.
        if (!leaving.Remove(entity, out var mount))
            return;
        // When the end comes early the timer still runs; left alone, it could cut short the next
        // mount that leaves the same entity.
        ZTimer.GloabalTimer.Cancel(ref mount.Timer);
        RecycleModel(mount.Model);
    }

    static void syncModelAttr(ZModel summonModel, ZModel hostModel, ESummonModelType summonType)
    {
        // Each type has its own sync set. A mount is also marked as a vehicle and gets the rider's
        // attributes; a type not listed gets nothing from the host.
        switch (summonType)
        {
            case ESummonModelType.EResonance:
                hostModel.PureComponents.SyncAttr(summonModel, (int)EAttrSyncType.EResonanceModel, WriteNotify.Delay);
                break;
            case ESummonModelType.EPlant:
                hostModel.PureComponents.SyncAttr(summonModel, (int)EAttrSyncType.EPlantModel, WriteNotify.Delay);
                break;
            case ESummonModelType.ERide:
                summonModel.IsVehicleModel = true;
                ModelAttrMgr.SyncRiderAttr(hostModel, summonModel);
                hostModel.PureComponents.SyncAttr(summonModel, (int)EAttrSyncType.ERideModel, WriteNotify.Delay);
                break;
        }
    }
}
