/*
 * Holds the configurations of interactions, the times of their last use and the services that the
 * rest of the class works with. InitAsync fills the configurations, and until then no id is found.
 * Entering a scene drops the parsed stages and sets up the scene's interactive objects, while
 * leaving one aborts what the player is doing and clears the places and revive counts. The event
 * of SceneInteractiveMgr is joined in Init, the condition events already in the constructor, and
 * UnInit ends both.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Halvor;
using Orvex.Scene.Interactive;
using Orvex.Util;
using Orvex.ZGame.Interaction;
using System.Diagnostics.CodeAnalysis;
using Tiderun;
using VeltEngine;
using Zproto;
using Zservice;

namespace Orvex.ZGame;

/// <summary>Knows all that can be done with the things and people of the world, offers it to the player, and leads him through it.</summary>
public sealed partial class ZInteractionMgr : ZSingleton<ZInteractionMgr>, IInteractionMgr, IInteractions, ILifecycle, ISceneLifecycle, IInitAsync, IUpdate
{
    readonly IInteractionActionService interactionActionService_;
    readonly IDungeonDataService dungeonDataService_;
    readonly IPublisher<OnValidChangeEvent> validChangedPublisher_;
    readonly IPublisher<PlayerInteractEvent> playerInteractPublisher_;
    readonly IDisposable conditionEventDisposable_;
    /// <summary>
    /// By the interaction's id, or by the uid for one that comes from the override table.
    /// </summary>
    readonly Dictionary<int, InteractionConfig> interactionCfgDict_ = [];

    /// <summary>When the player has last done what, with whom: seconds of the frame's time.</summary>
    readonly Dictionary<(long Host, int Interaction), double> interactionTimeDict_ = [];

    public ZInteractionMgr(
        IInteractionActionService interactionActionService, IPublisher<OnValidChangeEvent> validChangedPublisher, IPublisher<PlayerInteractEvent> playerInteractPublisher,
        ISubscriber<ConditionEvent> conditionEvents, IDungeonDataService dungeonDataService)
    {
        dungeonDataService_ = dungeonDataService;
        (interactionActionService_, validChangedPublisher_, playerInteractPublisher_) = (interactionActionService, validChangedPublisher, playerInteractPublisher);
        // Made here because a field initializer can't refer to an instance method.
        onInputMoveEvent_ = new(onInputMoveAbort);
        // The handle is kept because only disposing it, as UnInit does, ends the subscription.
        conditionEventDisposable_ = conditionEvents.Subscribe(change => onReceiveConditionEvent(change.ConditionType, change.Uuid));
    }

    public ZDictionary<long, ZEntity> CanInteractEntityDict { get; } = ZDictionary<long, ZEntity>.Rent();

    /// <summary>
    /// Asked for anew at each use, since there may be no player, or another one than before.
    /// </summary>
    static PlayerEnt? Player => ZEntityMgr.Instance.PlayerEnt;

    public void Init() => SceneInteractiveMgr.Instance.OnStateChanged += StaticInteraction;

    public VeltTask InitAsync()
    {
        initInteractionConfig();
        return VeltTask.Completed;
    }

    public void UnInit()
    {
        SceneInteractiveMgr.Instance.OnStateChanged -= StaticInteraction;
        conditionEventDisposable_.Dispose();
        clearPlaces();
    }

    public void Update(float deltaTime) { }

    public void OnLeaveScene()
    {
        if (Player?.GetCharInteractingTemplate() is { } template)
            AbortInteractionStage(template);
        clearPlaces();
        // Null empties the counts, which hold for one dungeon only.
        UpdateReviveInfo(null);
    }

    public void OnClientEnterScene(int sceneId)
    {
        // Makes StagesOf parse the texts again when an interaction is next begun, so no parsed
        // action data is carried from one scene into the next.
        foreach (var config in interactionCfgDict_.Values)
            config.StageConfigs = null;
        ProcessSceneInteractiveObjs(sceneId);
    }

    public void OnEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    public bool TryGetInteractionConfig(int id, [NotNullWhen(true)] out InteractionConfig? config) => interactionCfgDict_.TryGetValue(id, out config);

    /// <summary>
    /// The order of the cases matters. A character is valid without any row, and a toy is refused
    /// unless its switch is at EAll. Everything else, including a toy that got past this, needs a
    /// row that allows interaction.
    /// </summary>
    public bool CheckInteractionIsValid(ZEntity host) => host switch
    {
        { EntType: EEntityType.EntChar } => true,
        ToyEnt toy when ZEntityHelper.GetToySwitch(toy) != EToySwitch.EAll => false,
        _ => SceneConfigMgr.Instance.TryGetEntityRow(host.ConfigUuid, out var row, host.EntId, host.SourceType, false) && row.IsInteractionValid,
    };

    public void SetInteractionIsValid(ZEntity entity, bool isValid)
    {
        // An unchanged value is not published, so subscribers hear of real changes only.
        if (!entity.PureComponents.Has<InteractionComponent>() || entity.PureComponents.Get<InteractionComponent>().IsValid == isValid)
            return;
        // The block closes the writer before Publish, so that no subscriber runs while it is still
        // open.
        using (var writer = AttrComponentUtil.GetWriterNotifyNo<InteractionComponent>(entity))
            writer.Value.IsValid = isValid;
        validChangedPublisher_.Publish(new(entity, isValid));
    }

    /// <summary>
    /// More than coolDownTime seconds must have passed: after a use at 100 with a cooldown of 5, it
    /// is still false at 105 and true just after. What was never done is free at once.
    /// </summary>
    public bool CheckInteractionCoolDown(long uuid, int interactionCfgId, int coolDownTime) =>
        !interactionTimeDict_.TryGetValue((uuid, interactionCfgId), out var time) || ZTimeUtils.FrameTime - time > coolDownTime;

    /// <summary>Where somebody looks, if he doesn't say where to go.</summary>
    public Vector3 GetValidMoveDir(Vector3 moveDir, ZEntity entity) =>
        Mathf.Approximately(moveDir.X, 0) && Mathf.Approximately(moveDir.Z, 0) ? entity.GetLocalAttrVirtualRot() * Vector3.Forward : moveDir;

    /// <summary>How much higher or lower a character of this size sits.</summary>
    public float GetInteractionIKOffset(InteractionConfig config, ZEntity character)
    {
        var height = character.Model?.GetAttrGoHeight() ?? 0;
        // A row is lowest height, highest height and offset. Both bounds belong to it and the
        // first match counts: at height 1.5 the row 1.2, 1.5, 0.1 gives 0.1, even if the next one
        // starts at 1.5. Rows of another length are skipped, and without a match the offset is 0.
        foreach (var row in config.AdaptIKParam)
            if (row.Length == 3 && row[0] <= height && height <= row[1])
                return row[2];
        return 0;
    }

    /// <summary>
    /// The interface knows templates only as IObjPooled, so the cast throws if anything else is
    /// passed.
    /// </summary>
    int IInteractions.GetInteractionCfgId(IObjPooled template) => ((InteractionTemplate)template).InteractionCfgId;

    void IInteractions.OnBeginInteraction(PlayerEnt player, IObjPooled template) => OnBeginInteraction(player, (InteractionTemplate)template);

    void initInteractionConfig()
    {
        // Add throws on an id that is already there, so a second run has to start empty.
        interactionCfgDict_.Clear();
        var rows = InteractiveTableBase.Rows;
        foreach (var (id, row) in rows)
            interactionCfgDict_.Add(id, new(row));
        // An override doesn't replace its base but stands beside it under its own uid: with uid
        // 900 and Id 12, both 12 and 900 can be looked up. A uid that is taken, or an Id without a
        // base row, is logged and left out.
        foreach (var (uid, row) in InteractionOverrideTableBase.Rows)
            if (interactionCfgDict_.ContainsKey(uid))
                ZDebug.LogError("interaction id conflict: {0}", uid);
            else if (!rows.TryGetValue(row.Id, out var replaced, false))
                ZDebug.LogError("interaction base config not found, id; {0}", row.Id);
            else
                interactionCfgDict_.Add(uid, new(replaced, row));
    }

    /// <summary>
    /// Replaces the earlier time, since CheckInteractionCoolDown asks only for the last use.
    /// </summary>
    void recordInteractionTime(InteractionTemplate template) => interactionTimeDict_[(template.HostUuid, template.InteractionCfgId)] = ZTimeUtils.FrameTime;

    /// <summary>Some things change with how often they have been used.</summary>
    static void addInteractionCount(InteractionTemplate template)
    {
        if (template is not { Host: { } host, InterCfg: { } config } || !host.PureComponents.Has<InteractionComponent>())
            return;
        using var writer = AttrComponentUtil.GetWriter<InteractionComponent>(host);
        writer.Value.InteractionAllCount++;
        // Rented at the first use, so a host that nobody has used needs no dictionary.
        var counts = writer.Value.InteractionCount ??= ZDictionary<int, int>.Rent();
        counts[config.Id] = counts.TryGetValue(config.Id, out var count) ? count + 1 : 1;
    }
}
