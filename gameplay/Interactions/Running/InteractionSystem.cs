/*
 * Keeps the interactions of entities loaded, their templates current and the running stages
 * moving. The constructor ties component, validity, state and input events to handlers that react
 * at once, while Tick does the regular work. Each Tick first loads or unloads interactions per
 * entity, then marks the nearest template of each tag and updates the templates, and last advances
 * the stages of the player and the other characters. Template updates are spread over ten frames
 * by a shared counter and the host's uuid. Work on single entities goes through Guard, which logs
 * an exception and lets the loop go on.
 */
using DAraz;
using DAraz.Pool;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine;
using VeltEngine.Container;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Gives entities near the player what can be done with them, looks who may use what, and leads everybody through the stages of what he does.</summary>
[RegisterService]
public sealed partial class InteractionSystem : ZSystemBase, ITickable
{
    const int UPDATERATE = 10;

    /// <summary>
    /// Needs both components and serves loading and unloading; interactionQuery_ asks only for
    /// InteractionComponent and serves the template updates.
    /// </summary>
    readonly IPureEntityQuery<InteractionComponent, AttrObjStateComponent> query_;
    readonly IPureEntityQuery<InteractionComponent> interactionQuery_;
    readonly IPureEntityQuery<InteractionStageDataComponent> stageQuery_;
    readonly IInteractionMgr interactionManager_;
    readonly ISceneConfigMgr sceneConfigMgr_;
    readonly IInteractionActionService interactionActionService_;
    int updateCnt_;

    /// <summary>
    /// Each subscription is tied to this system with DisposeWith, so handlers stop when it is
    /// disposed. A new subscription needs the same, or it would go on calling a disposed system.
    /// </summary>
    public InteractionSystem(
        IPureEntityQuery<InteractionComponent, AttrObjStateComponent> query, IPureEntityQuery<InteractionComponent> interactionQuery,
        IPureEntityQuery<InteractionStageDataComponent> stageQuery, ISubscriber<OnClientBeHitEvent> blows, ISubscriber<OnValidChangeEvent> validity,
        ISubscriber<PlayerInteractEvent> begins, ISubscriber<PureComponentChangedEvent<AttrObjStateComponent>> states,
        ISubscriber<PureComponentChangedEvent<AttrInteractionStageComponent>> stages, ISubscriber<PureComponentChangedEvent<AttrDynamicInteractionIdComponent>> grants,
        ISubscriber<EnterStateInteraction> entries, ISubscriber<LeaveStateInteraction> exits, ISubscriber<EndInteractionActionEvent> ends,
        IInteractionMgr interactionManager, ISceneConfigMgr sceneConfigMgr, IInteractionActionService interactionActionService)
    {
        (query_, interactionQuery_, stageQuery_) = (query, interactionQuery, stageQuery);
        (interactionManager_, sceneConfigMgr_, interactionActionService_) = (interactionManager, sceneConfigMgr, interactionActionService);
        interactionQuery.OnAdd.Subscribe(added => SetValid((ZEntity)added.Entity)).DisposeWith(this);
        query.Subscribe<AfterCreateLegacyComponentEvent>(created => Begin(created.Entity)).DisposeWith(this);
        interactionQuery.Subscribe<AfterCreateLegacyComponentEvent>(created =>
        {
            // Dynamic ids may be there before the entity can use them, so they are looked at once
            // more when its legacy component exists.
            if (created.Entity is { } host)
                onDynamicInteractionIdChange(host);
        }).DisposeWith(this);
        query.OnRemove.Subscribe(gone => TryUnLoadInteraction((ZEntity)gone.Entity)).DisposeWith(this);
        interactionQuery.OnRemove.Subscribe(gone => unloadDynamicInteraction((ZEntity)gone.Entity)).DisposeWith(this);
        blows.Subscribe(static blow => onBeHit(blow)).DisposeWith(this);
        validity.Subscribe(change =>
        {
            if (change.IsValid)
                TryLoadInteraction(change.Target);
            else
                TryUnLoadInteraction(change.Target);
        }).DisposeWith(this);
        // Runs the stages at once instead of at the next Tick. Guard is not around this call, so
        // an exception leaves the handler.
        begins.Subscribe(_ => updatePlayerInteractionStage()).DisposeWith(this);
        states.Subscribe(change => OnAttrStateChanged(change.Aspect.Entity)).DisposeWith(this);
        stages.Subscribe(change => onCharInteractionStageChange(change.Aspect.Entity)).DisposeWith(this);
        grants.Subscribe(change => onDynamicInteractionIdChange(change.Aspect.Entity)).DisposeWith(this);
        entries.Subscribe(entry => onCharEnterInteraction(entry.Entity)).DisposeWith(this);
        exits.Subscribe(exit => onCharLeaveInteraction(exit.Entity)).DisposeWith(this);
        ends.Subscribe(static _ => onInputEndInteractionAction()).DisposeWith(this);
    }

    /// <summary>
    /// Looked up anew on each use and null while there is no player, so callers test it first.
    /// </summary>
    static PlayerEnt? Player => ZEntityMgr.Instance.PlayerEnt;

    public void Tick()
    {
        // Without a player the whole frame is skipped, and updateCnt_ stands still too.
        if (Player is not { } player)
            return;
        // Only the value 1 forbids interaction. Hosts are then unloaded in each Tick, and loaded
        // again once the value changes.
        var mayInteract = player.GetAttr<int>(EAttrType.AttrCantInteraction) != 1;
        // The lambdas are static and get the system as an argument, so no closure is allocated per
        // entity.
        foreach (var aspect in query_)
            if (aspect.Entity is ZEntity host && ZEntityHelper.GetEntityNeedUpdate(host) && host.GetInteractionValid())
                Guard(this, host, mayInteract ? static (system, host) => system.TryLoadInteraction(host) : static (system, host) => system.TryUnLoadInteraction(host));
        updateInteractionTemplates(player);
        Guard(this, player, static (system, _) => system.updatePlayerInteractionStage());
        updateCharInteractionStage();
    }

    /// <summary>One that fails does not keep the others from being used.</summary>
    static void Guard(InteractionSystem system, ZEntity who, Action<InteractionSystem, ZEntity> work)
    {
        try
        {
            work(system, who);
        }
        catch (Exception e)
        {
            // Not thrown on. For the player's stages the state is already EAbort by now, so the
            // next Tick cleans up.
            ZDebug.LogError(e, e.Message);
        }
    }

    void updateInteractionTemplates(PlayerEnt player)
    {
        // Runs through 0 to 9 and has to advance before IsTurnOf is asked, once per frame, or some
        // hosts would be left out.
        updateCnt_ = (updateCnt_ + 1) % UPDATERATE;
        // Done before the updates, so that templates are updated with this frame's IsTagFiltered
        // and not the last one's.
        foreach (var (_, templates) in interactionManager_.TemplateTagSetDict)
            filterByNearestDistance(templates, player.GetLocalAttrVirtualPos());
        foreach (var aspect in interactionQuery_)
            if (aspect.Entity is ZEntity { IsPlayer: false, EntityState: EEntityState.ERunning } host && host.GetInteractionValid())
                Guard(this, host, static (system, host) => system.Update(host));
        foreach (var (_, place) in interactionManager_.StaticInteractionDict)
            if (IsTurnOf(place.HostUuid))
                place.Update(Time.DeltaTime);
    }

    void Update(ZEntity host)
    {
        // Taken by reference to avoid copying the component. Either dictionary may be null, which
        // the overload accepts.
        ref readonly var offered = ref host.PureComponents.Get<InteractionComponent>();
        Update(host, offered.InteractionDict);
        Update(host, offered.DynamicInteractionDict);
    }

    /// <summary>Most are looked at in one frame of ten.</summary>
    void Update(ZEntity host, DAraz.Pool.Collections.ZDictionary<int, IObjPooled>? templates)
    {
        if (templates == null)
            return;
        // A template whose UpdateRateType is not 0 is updated in each frame; one without a config
        // waits for its host's turn.
        foreach (var (_, item) in templates)
            if (item is InteractionTemplate template && (IsTurnOf(host.Uuid) || template.InterCfg is { UpdateRateType: not 0 }))
                template.Update(Time.DeltaTime);
    }

    /// <summary>
    /// A host with uuid 1237 has its turn when the counter is 7, so its slot stays the same and
    /// hosts are spread by their last digit.
    /// </summary>
    bool IsTurnOf(long uuid) => uuid % UPDATERATE == updateCnt_;

    /// <summary>
    /// Leaves one template of the tag unmarked among those whose condition is met. With squared
    /// distances 9, 4 and 6, the first leads, the second takes over and marks the first, and the
    /// third is marked at once.
    /// </summary>
    static void filterByNearestDistance(HashSet<InteractionTemplate> templates, Vector3 position)
    {
        InteractionTemplate? best = null;
        var nearest = float.MaxValue;
        foreach (var template in templates)
        {
            // Cleared first, so a template whose condition is not met carries no mark from an
            // earlier frame.
            template.IsTagFiltered = false;
            if (!template.TriggerConditionMet)
                continue;
            var distance = (template.GetHostPosition() - position).SquaredLength;
            // On equal distance the earlier one in the set keeps its place. Squares are enough, as
            // only the order matters.
            template.IsTagFiltered = distance >= nearest;
            if (template.IsTagFiltered)
                continue;
            best?.IsTagFiltered = true;
            (best, nearest) = (template, distance);
        }
    }
}
