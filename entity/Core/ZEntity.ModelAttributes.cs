using DAraz;
using DAraz.Interface;
using DAraz.Pool;

namespace Orvex.ZGame;

// What an entity looks like may show on more than one body: its own, the one that it rides, and those that stand for it.
partial class ZEntity
{
    /// <param name="ignoreCompare">writes the value that the attribute has already, too</param>
    /// <param name="attrSyncFlags">which bodies take the value; 0 for the entity's own</param>
    public void SetAttr<T>(EAttrModelType attrType, T value, bool ignoreCompare = false, bool triggerNow = false, EAttrSyncType attrSyncFlags = 0)
    {
        if (Model == null)
            ZDebug.LogError("Model is null, should not be here!!");
        else if (attrSyncFlags == 0)
            Model.SetAttr(attrType, value, ignoreCompare, triggerNow: triggerNow);
        else
            SyncModelAttr(attrType, value, ignoreCompare, triggerNow, attrSyncFlags);
    }

    public void SyncModelAttr<T>(
        EAttrModelType attrType, T value, bool ignoreCompare, bool triggerNow, EAttrSyncType attrSyncFlags, bool ignoreAttrChanged = false)
    {
        var isTaken = false;
        if ((attrSyncFlags & EAttrSyncType.ESelf) != 0)
            Give(Model);
        if ((attrSyncFlags & EAttrSyncType.ERideModel) != 0)
            Give(this.GetRideModel());
        if ((attrSyncFlags & EAttrSyncType.EResonanceModel) != 0 && ZModelManager.Instance.TryGetSummonModel(this, ESummonModelType.EResonance, out var resonance))
            Give(resonance);
        if ((attrSyncFlags & EAttrSyncType.EPlantModel) != 0 && ZModelManager.Instance.TryGetSummonModel(this, ESummonModelType.EPlant, out var plant))
            Give(plant);

        // A pooled value belongs to the first body that takes it.
        void Give(ZModel? model)
        {
            if (model == null)
                return;
            model.SetAttr(attrType, isTaken ? CopyOf(value) : value, ignoreCompare, ignoreAttrChanged, triggerNow);
            isTaken = true;
        }
    }

    /// <summary>Writes one contribution to an attribute that several make up.</summary>
    /// <param name="index">-1 takes the first free slot</param>
    /// <returns>the slot that holds the contribution; -1 if nothing was written</returns>
    public int SetMixAttr<T>(EAttrLocalType attrType, T value, int index = 0, int weight = -1, bool ignoreCompare = false) where T : struct =>
        Attrs.SetMixAttr(ZAttrCreator.ToIndex(attrType), value, index, weight, ignoreCompare);

    /// <inheritdoc cref="SetMixAttr{T}(EAttrLocalType, T, int, int, bool)"/>
    public int SetMixAttr<T>(EAttrModelType attrType, T value, int index = 0, int weight = -1, bool ignoreCompare = false) where T : struct =>
        HasModel() ? modelAttrs_!.SetMixAttr(ZAttrCreator.ToIndex(attrType), value, index, weight, ignoreCompare) : -1;

    public T GetMixAttr<T>(EAttrLocalType attrType) where T : struct => Attrs.GetMixAttr<T>(ZAttrCreator.ToIndex(attrType));

    public T GetMixAttr<T>(EAttrModelType attrType) where T : struct =>
        HasModel() ? modelAttrs_!.GetMixAttr<T>(ZAttrCreator.ToIndex(attrType)) : default;

    public void RemoveMixAttr(EAttrLocalType attrType, int index = 0) => Attrs.RemoveMixAttr(ZAttrCreator.ToIndex(attrType), index);

    public void RemoveMixAttr(EAttrModelType attrType, int index = 0)
    {
        if (HasModel())
            modelAttrs_!.RemoveMixAttr(ZAttrCreator.ToIndex(attrType), index);
    }

    public void ResetMixAttr(EAttrLocalType attrType) => Attrs.ResetMixAttr(ZAttrCreator.ToIndex(attrType));

    public void ResetMixAttr(EAttrModelType attrType)
    {
        if (HasModel())
            modelAttrs_!.ResetMixAttr(ZAttrCreator.ToIndex(attrType));
    }

    static T CopyOf<T>(T value)
    {
        if (value is ICloneable<T> original)
            return original.Clone();
        if (value is IObjPooled)
            ZDebug.LogError("attr:{0} is IObjPooled, but not cloneable", typeof(T));
        return value;
    }

    bool HasModel()
    {
        if (Model == null)
            ZDebug.LogError("modelAttrs_ is null, should not be here!!");
        return Model != null;
    }
}
