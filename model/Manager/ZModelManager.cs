/*
 * Rents models from pools, numbers them, and keeps the registered ones in a dictionary by number.
 * RentZModel only makes a model; AddModel must follow before it can be found, updated or recycled
 * here. Models without manual update are also in updateList_, which Update, PostUpdate and
 * LateUpdate run through by way of ForEach. RecycleModel takes a model out of both collections
 * before it is recycled.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using DAraz.Interface;
using DAraz.Pool;
using Halvor;
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Makes models of the right class, finds them by their number, and updates those that no owner updates.</summary>
public sealed partial class ZModelManager : ZSingleton<ZModelManager>, ILifecycle, IUpdate, IPostUpdate, ILateUpdate
{
    // The low bits of every number say that it is a model's.
    const long modelUuidMask_ = 0x100, maxIncUuid_ = 0xFFFFFFFFFFFF;
    /// <summary>
    /// Leaves 16 low bits for the mask and 48 for the count, which together fill a long.
    /// </summary>
    const int UuidShift = 16;

    /// <summary>
    /// Static and not reset by UnInit, so numbers go on rising when the manager is started again.
    /// </summary>
    static long incUuid_;

    readonly Dictionary<long, ZModel> modelDict_ = [];
    /// <summary>
    /// updateList_ holds a subset of modelDict_. The second list is ForEach's working copy and is
    /// empty between passes, so a step must not start another pass.
    /// </summary>
    readonly List<ZModel> updateList_ = new(64), turn = new(64);

    public int ModelCount => modelDict_.Count;

    public void Init() => ECSModelResourceManager.Init(EntityWorld.CreateDefault("GameWorld"));

    /// <summary>
    /// Forgets the models without recycling them; RecycleModel does nothing for one of them
    /// afterwards.
    /// </summary>
    public void UnInit()
    {
        ECSDynamicStateManager.Instance.UnInit();
        ECSModelResourceManager.UnInit();
        modelDict_.Clear();
        updateList_.Clear();
        summoned.Clear();
        leaving.Clear();
    }

    /// <summary>
    /// The time is handed through as an argument so that the static lambda captures nothing and no
    /// closure is made each frame.
    /// </summary>
    public void Update(float deltaTime) => ForEach(static (model, time) => model.Update(time), deltaTime);

    public void PostUpdate(float deltaTime) => ForEach(static (model, time) => model.PostUpdate(time), deltaTime);

    public void LateUpdate(float deltaTime)
    {
        ForEach(static (model, time) => model.LateUpdate(time), deltaTime);
        // Runs once after the whole pass, and also when a model threw, since ForEach catches that
        // for each model.
        ZModelLodManager.Instance.EndForcedSwitch();
    }

    /// <summary>Models may come and go while others update; one that fails keeps none of them back.</summary>
    void ForEach(Action<ZModel, float> step, float deltaTime)
    {
        // Works on a copy because a step may change updateList_, which would break the loop. A
        // model added meanwhile waits for the next pass; one recycled meanwhile fails the
        // IsExistModel test and is skipped.
        turn.AddRange(updateList_);
        foreach (var model in turn)
            if (IsExistModel(model.ModelUuid))
                try
                {
                    step(model, deltaTime);
                }
                catch (Exception e)
                {
                    ZDebug.LogError(e, "A model failed to update");
                }
        // The next pass appends to this list, so leftovers would be updated twice and kept from
        // being collected.
        turn.Clear();
    }

    static long genUuid()
    {
        // Starts over at 0 on reaching the limit, so the limit itself is never used as a count.
        if (incUuid_ == maxIncUuid_)
            incUuid_ = 0;
        // The shift binds tighter than the bitwise or. Counts 0, 1 and 2 give 0x100, 0x10100 and
        // 0x20100.
        return modelUuidMask_ | incUuid_++ << UuidShift;
    }

    /// <param name="modelType"><see cref="EModelType.ENone"/> asks the model table</param>
    /// <returns>null for an unknown id</returns>
    public ZModel? RentZModel(int modelId, EModelType modelType, EModelCreator creatorType)
    {
        if (modelType == EModelType.ENone)
        {
            // The table's own error is switched off because the message below reports the id.
            if (!ModelTableBase.Rows.TryGetValue(modelId, out var row, errorWhenNotFound: false))
            {
                ZDebug.LogError("create mode fail:id={0}", modelId);
                return null;
            }
            modelType = (EModelType)row.ModelType;
        }
        // An unknown id returned null above, but an unknown type throws, also when it came from
        // the table. For ESimple, EWeapon and EHouseItem both creators lead to the same class.
        ZModel model = modelType switch
        {
            EModelType.EHuman => Rent<ZModelHuman, ECSModelHuman>(),
            EModelType.EGeneric => Rent<ZModelGeneric, ECSModelGeneric>(),
            EModelType.ESimple => Rent<ZModelSimple, ZModelSimple>(),
            EModelType.ENpc => Rent<ZModelNpc, ECSModelNpc>(),
            EModelType.EWpNpc => Rent<ZModelWpNpc, ECSModelWpNpc>(),
            EModelType.EWeapon => Rent<ZModelWeapon, ZModelWeapon>(),
            EModelType.EHouseItem => Rent<ZModelHouseItem, ZModelHouseItem>(),
            _ => throw new ArgumentException($"invalid model type, modelId={modelId}, type={modelType}"),
        };
        model.CreateType = creatorType;
        // A pooled object gets a new number on every rent, so a number kept from its earlier use
        // doesn't lead to it.
        model.SetUuid(genUuid());
        return model;

        // Picks the first class for Normal and the second for ECS: EHuman with ECS rents an
        // ECSModelHuman. Other creators throw.
        ZModel Rent<TModel, TECSModel>() where TModel : ZModel where TECSModel : ZModel => creatorType switch
        {
            EModelCreator.Normal => ZObjectPool<TModel>.Shared.Rent(),
            EModelCreator.ECS => ZObjectPool<TECSModel>.Shared.Rent(),
            _ => throw new ArgumentException($"invalid model creatorType, modelId={modelId}, type={creatorType}"),
        };
    }

    /// <param name="isManualUpdate">the owner updates the model</param>
    public void AddModel(ZModel model, bool isManualUpdate)
    {
        // Throws if the number is registered already, so add a model once, after RentZModel has
        // numbered it.
        modelDict_.Add(model.ModelUuid, model);
        model.IsManualUpdate = isManualUpdate;
        if (!isManualUpdate)
            updateList_.Add(model);
    }

    public bool TryGetModel(long modelUuid, [NotNullWhen(true)] out ZModel? model) => modelDict_.TryGetValue(modelUuid, out model);

    public bool IsExistModel(long modelUuid) => modelDict_.ContainsKey(modelUuid);

    /// <summary>Does nothing with a model that was given back already.</summary>
    public void RecycleModel(ZModel model)
    {
        // The number must be known and must belong to this very model, so a stale reference can't
        // remove another one.
        if (!TryGetModel(model.ModelUuid, out var known) || known != model)
            return;
        // Both collections let go before Recycle runs, so a nested call for the same model stops
        // at the check above.
        modelDict_.Remove(model.ModelUuid);
        updateList_.Remove(model);
        model.Recycle();
    }

    public void ReturnModel(ref ZModel? model)
    {
        if (model != null)
            RecycleModel(model);
        // The caller's variable is emptied even if the model had been given back before.
        model = null;
    }

    public void RecycleModelByUuid(long modelUuid)
    {
        if (TryGetModel(modelUuid, out var model))
            RecycleModel(model);
    }

    /// <summary>The body of a model came or went: those that belong on it hang there or stand by themselves now.</summary>
    internal void AttachWaiting(ZModel parent)
    {
        // Looks at every registered model, so the cost grows with their number. SetTransParent
        // must not register models, as that would break this loop.
        foreach (var model in modelDict_.Values)
            if (model != parent && model.GetAttrGoParent().ModelUuid == parent.ModelUuid)
                model.ModelGoComp?.SetTransParent();
    }

    public void AddToUpdateList(long modelUuid)
    {
        if (!TryGetModel(modelUuid, out var model))
        {
            ZDebug.LogError("[AddUpdate]该uuid不在模型管理器，modelUuid={0}", modelUuid);
            return;
        }
        // A second entry would update the model twice in a frame.
        if (updateList_.Contains(model))
            return;
        model.IsManualUpdate = false;
        updateList_.Add(model);
    }

    public void RemoveFromUpdateList(long modelUuid)
    {
        // The flag changes only if the model was in the list, so a repeated call has no effect.
        if (!TryGetModel(modelUuid, out var model))
            ZDebug.LogError("[RemoveUpdate]该uuid不在模型管理器，modelUuid={0}", modelUuid);
        else if (updateList_.Remove(model))
            model.IsManualUpdate = true;
    }
}
