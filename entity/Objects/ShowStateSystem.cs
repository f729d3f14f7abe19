/*
 * Keeps two records of the objects that can change their shown state: all of them in one set, and
 * an index from condition type to those that wait on it. Creation of AttrObjShowStateComponent
 * fills both through Begin, and its removal clears the entity from both. A condition event looks
 * up its type and has the entities found there check their transitions, while an interaction has
 * the whole set check. Changes of AttrObjStateComponent take another path, OnStateChanged, which
 * translates the raw state to a logic state, stores it and tells ObjComp. The transitions
 * themselves are judged in ObjComp.CheckAllStatusTransition.
 */
using DAraz.Pool.Collections;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Tells world objects that the server has changed their state, or that something has happened which their next state may depend on.</summary>
[RegisterService]
public sealed class ShowStateSystem : ZSystemBase
{
    /// <summary>
    /// Compared with the first number of a condition; only those that match are entered in the
    /// index.
    /// </summary>
    const int Checked = 1;

    /// <summary>Who depends on conditions of a type.</summary>
    readonly Dictionary<int, HashSet<long>> conditionUuidSet_ = [];

    /// <summary>Who goes on to other states at all.</summary>
    readonly HashSet<long> changing = [];
    readonly ZWorld world;
    readonly IEntityMgr entities;
    readonly IConditionMgr conditionMgr;
    /// <summary>
    /// Held in a field because OnDispose must unregister the same handler that was registered.
    /// </summary>
    readonly ZEventHandler<bool, long, int> onInteraction_;

    public ShowStateSystem(
        IPureEntityQuery<AttrObjShowStateComponent> query, ISubscriber<PureComponentChangedEvent<AttrObjStateComponent>> states, ISubscriber<ConditionEvent> conditions, ZWorld world,
        IEntityMgr entities, IConditionMgr conditionMgr)
    {
        (this.world, this.entities, this.conditionMgr) = (world, entities, conditionMgr);
        // The arguments are ignored: an interaction reaches everyone with transitions, also those
        // whose conditions the index leaves out.
        onInteraction_ = new((_, _, _) => CheckAll(changing));
        world.RegWorldEvent(EEventLocalType.InteractionEvent, onInteraction_);
        query.Subscribe<AfterCreateLegacyComponentEvent>(created =>
        {
            if (created.Entity is ZEntity entity)
                Begin(entity);
        }).DisposeWith(this);
        // removeFromConditionSet still reads the component, so this has to run while that can be
        // read.
        query.OnRemove.Subscribe(gone =>
        {
            if (gone.Entity is ZEntity entity)
                removeFromConditionSet(entity);
        }).DisposeWith(this);
        states.Subscribe(change =>
        {
            if (change.Aspect.Entity is ZEntity entity)
                OnStateChanged(entity, entity.GetComponent<ObjComp>());
        }).DisposeWith(this);
        conditions.Subscribe(condition => onReceiveConditionEvent(condition.ConditionType, condition.Uuid)).DisposeWith(this);
    }

    /// <summary>
    /// The world event is not bound by DisposeWith like the subscriptions, so it is taken off by
    /// hand.
    /// </summary>
    protected override void OnDispose() => world.UnregWorldEvent(EEventLocalType.InteractionEvent, onInteraction_);

    void Begin(ZEntity entity)
    {
        if (!TryGetRow(entity, out var row))
            return;
        // Comes before the first check, so that a condition event raised during that check already
        // finds the entity.
        addToConditionSet(entity, row);
        var shown = entity.GetComponent<ObjComp>();
        shown?.OnObjStateChanged();
        shown?.CheckAllStatusTransition();
        // A raw state without a logic state leaves the component as it is here, whereas
        // OnStateChanged falls back to EObjStateInteractive.
        if (shown != null && row.TryGetLogicObjStateEnum(entity.PureComponents.Get<AttrObjStateComponent>().State, out var state))
        {
            SetMeaning(entity, state);
            // There is no earlier state at creation, so EObjStateInteractive stands where
            // OnStateChanged passes the last one.
            shown.OnObjStateEnumChanged(true, EObjStateEnum.EObjStateInteractive);
        }
        world.SetWorldAttr(EAttrLocalType.EEventObjStateChanged, true, true);
    }

    void OnStateChanged(ZEntity entity, ObjComp? shown)
    {
        // Told of every raw change, even if there is no row or the logic state stays the same.
        shown?.OnObjStateChanged();
        if (TryGetRow(entity, out var row))
        {
            // Read before SetMeaning overwrites it, since ObjComp is told the state that was left.
            var last = entity.PureComponents.Get<AttrObjShowStateComponent>().LogicStateEnum;
            if (!row.TryGetLogicObjStateEnum(entity.PureComponents.Get<AttrObjStateComponent>().State, out var state))
                state = EObjStateEnum.EObjStateInteractive;
            // Two raw states may share one logic state; going from one to the other ends here
            // without a write or a call.
            if (state != last)
            {
                SetMeaning(entity, state);
                shown?.OnObjStateEnumChanged(false, last);
            }
        }
        world.SetWorldAttr(EAttrLocalType.EEventObjStateChanged, true, true);
    }

    static void SetMeaning(ZEntity entity, EObjStateEnum state)
    {
        // The writer is disposed on return, so the write is over before the callers turn to
        // ObjComp.
        using var shown = entity.PureComponents.Write<AttrObjShowStateComponent>();
        shown.Value.LogicStateEnum = state;
    }

    /// <summary>
    /// Walks every condition of every transition; the keys on the way do not matter. A condition
    /// [1, 12, 5] files the entity under type 12, while [1] is too short and [2, 12] does not begin
    /// with Checked.
    /// </summary>
    void addToConditionSet(ZEntity entity, IEntityConfig row)
    {
        if (row.ShowStateTransDict is not { } transitions)
            return;
        // Done before the conditions are looked at, so an entity with none that qualify is still
        // checked on interactions.
        changing.Add(entity.Uuid);
        // Taken by ref so that AddConditionType works on the stored component, not on a copy;
        // removeFromConditionSet relies on those types later.
        ref var shown = ref entity.PureComponents.Get<AttrObjShowStateComponent>();
        foreach (var (_, targets) in transitions)
            foreach (var (_, ways) in targets)
                foreach (var conditions in ways)
                    foreach (var condition in conditions)
                    {
                        if (condition.Length < 2 || condition[0] != Checked)
                            continue;
                        if (!conditionUuidSet_.TryGetValue(condition[1], out var concerned))
                            conditionUuidSet_.Add(condition[1], concerned = []);
                        // Sets on both levels of use let the same type occur in several conditions
                        // and still bring one check per event.
                        concerned.Add(entity.Uuid);
                        shown.AddConditionType(condition[1]);
                    }
    }

    /// <summary>
    /// Uses the types gathered in the component, so the configuration need not be walked again.
    /// Sets that become empty stay in the index, and CheckAll returns at once for them.
    /// </summary>
    void removeFromConditionSet(ZEntity entity)
    {
        changing.Remove(entity.Uuid);
        if (entity.PureComponents.Get<AttrObjShowStateComponent>().ConditionTypeSet is not { } types)
            return;
        foreach (var type in types)
            if (conditionUuidSet_.TryGetValue(type, out var concerned))
                concerned.Remove(entity.Uuid);
    }

    void onReceiveConditionEvent(EGlobalConditionType type, long sourceUuid)
    {
        if (!conditionUuidSet_.TryGetValue((int)type, out var concerned))
            return;
        // World and Player events concern everyone filed under the type. An Entity event concerns
        // its source alone, so one with uuid 42 checks 42 if it is filed there and otherwise
        // nobody.
        switch (conditionMgr.GetConditionEventType(type))
        {
            case EConditionEventType.World or EConditionEventType.Player:
                CheckAll(concerned);
                break;
            case EConditionEventType.Entity when concerned.Contains(sourceUuid):
                Check(sourceUuid);
                break;
        }
    }

    /// <summary>What changes may end the life of some of them.</summary>
    void CheckAll(HashSet<long> concerned)
    {
        if (concerned.Count == 0)
            return;
        // A check may lead to entities being created or removed, which alters the very set passed
        // in; adding to a HashSet during a foreach makes the loop throw. The copy is walked
        // instead.
        var uuids = ZList<long>.Rent(concerned.Count);
        foreach (var uuid in concerned)
            uuids.Add(uuid);
        foreach (var uuid in uuids)
            Check(uuid);
        ZList.Return(ref uuids!);
    }

    /// <summary>
    /// Looked up afresh by uuid, so an entity that an earlier check in the same round has ended is
    /// passed over, as is one without ObjComp.
    /// </summary>
    void Check(long uuid) => entities.GetEntity(uuid)?.GetComponent<ObjComp>()?.CheckAllStatusTransition();

    /// <summary>
    /// The row may be used only after a true result; the null-forgiving mark hides that it can be
    /// null otherwise.
    /// </summary>
    static bool TryGetRow(ZEntity entity, out IEntityConfig row) => SceneConfigMgr.Instance.TryGetEntityRow(entity.ConfigUuid, out row!, entity.EntId, entity.SourceType, false);
}
