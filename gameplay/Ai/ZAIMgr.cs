/*
 * Runs the behaviour trees of this client's entities and passes events, variables and switches to
 * them. Init sets up the dictionaries, object roots and ticker on which loading and Update depend,
 * and UnInit takes them down. aiDict_ holds a node per entity from the start of its loading,
 * aiStateDict_ the switches that were asked for. Calls from outside find the node by uuid and
 * mostly go on to its blackboard. A tree that throws is switched off, so that the others go on.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Orvex.ZAi;
using Orvex.ZGame.Timeline;
using VeltEngine;
using VeltEngine.Behaviors;

namespace Orvex.ZGame;

/// <summary>Leads everybody on this client who has a behaviour tree, the player in automatic battle among them.</summary>
public sealed partial class ZAIMgr : ZSingleton<ZAIMgr>, ILifecycle, IUpdate
{
    const int Usual = 32;

    /// <summary>
    /// Static, so that the nested AINode can cancel its load through it.
    /// </summary>
    static ZCancelSource? cancelSource_;

    /// <summary>Those of this frame: what they do may let others come and go.</summary>
    readonly List<AINode> round_ = new(Usual);
    /// <summary>
    /// Kept in a field because UnInit has to unregister the same handler that Init registered.
    /// </summary>
    readonly ZEventHandler<long> onEnterRideEvent_ = new(onEnterRide);
    ZDictionary<long, AINode>? aiDict_;

    /// <summary>Who was switched on or off, also before the tree is there.</summary>
    ZDictionary<long, bool>? aiStateDict_;

    public void Init()
    {
        cancelSource_ = ZCancelSource.Rent();
        BehaviorTicker.Create();
        aiDict_ = ZDictionary<long, AINode>.Rent(Usual, true);
        aiStateDict_ = ZDictionary<long, bool>.Rent(Usual);
        MakeRoots();
        ZWorld.Instance.RegWorldEvent(EEventLocalType.EnterRide, onEnterRideEvent_);
    }

    public void UnInit()
    {
        // The dictionaries go first: a node that is recycled needs cancelSource_ to cancel its
        // load and poolRoot_ to take back its object.
        ZDictionary<long, bool>.Return(ref aiStateDict_);
        ZDictionary<long, AINode>.Return(ref aiDict_);
        aiSourceLinkedList_.Clear();
        DestroyRoots();
        if (BehaviorTicker.Instance is { } ticker)
            VeltObject.Destroy(ticker.Scenode);
        ZCancelSource.Return(ref cancelSource_);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.EnterRide, onEnterRideEvent_);
    }

    public void Update(float deltaTime)
    {
        if (BehaviorTicker.Instance is not { } ticker)
            return;
        round_.Clear();
        foreach (var (_, node) in aiDict_!)
            round_.Add(node);
        // In a cutscene the player's tree pauses while the others go on. Otherwise this is 0,
        // which OnRecycle leaves in a tree without a host.
        var resting = CutsceneManager.Instance.InCutscene ? ZEntityMgr.Instance.PlayerUuid : 0;
        foreach (var node in round_)
        {
            // Checked when its turn comes, since an earlier tree of the round may have had this
            // one unloaded or switched off. Whoever is skipped gets no blackboard update either.
            if (node.BehaviorTree is not { } tree || !ticker.IsTreeEnabled(tree) || tree.HostUuid == resting)
                continue;
            try
            {
                ticker.Tick(tree);
            }
            catch (Exception e)
            {
                // Left on, it could throw and log again in each frame.
                ZDebug.LogError(e, "AI {0} of {1} has failed", tree.Source?.Name, tree.HostUuid);
                Disable(tree);
            }
            (tree.Blackboard as Blackboard)?.Update(deltaTime);
        }
    }

    public BehaviorTree? GetBehaviorTree(long uuid) => Find(uuid)?.BehaviorTree;

    public void SendEvent(long uuid, int eventId)
    {
        if (Find(uuid) is { } node)
            Call(node, eventId);
        else
            ZDebug.LogError($"SendEvent AI Uuid={uuid} Not Exist, Scene={SceneMgr.Instance.SceneId}, EntId={ZEntity.UuidToEntId(uuid)}, EntType={ZEntity.UuidToEntType(uuid)}");
    }

    /// <param name="uid">the number of somebody who is placed in the scene</param>
    public void SendEvent(int uid, int type, int eventId)
    {
        // People placed in the scene are named by type and number, while aiDict_ knows only uuids.
        var uuid = ZEntityMgr.Instance.GetLevelEntityUuid(type, uid, true);
        if (Find(uuid) is { } node)
            Call(node, eventId);
        else
            ZDebug.LogError("SendEvent AI Uuid = {0} Not Exist", uuid);
    }

    /// <summary>To all of a group that the scene knows.</summary>
    public void SendEventToGroup(int groupId, int eventId)
    {
        // Whoever is unknown to the entity manager, has no row in the scene's configuration or
        // belongs to another group is passed over without a log.
        foreach (var (uuid, node) in aiDict_!)
            if (ZClientEntityMgr.Instance.TryGetEntity(uuid, out var entity) && SceneConfigMgr.Instance.TryGetClientRow(entity.ConfigUuid, out var row) && row.GroupId == groupId)
                Call(node, eventId);
    }

    public void SetVariable<T>(long uuid, string name, T v)
    {
        // Unlike the switch in SetAiEnable, a value for somebody without a node is not kept for
        // later.
        if (Find(uuid) is { } node)
            (node.BehaviorTree?.Blackboard as Blackboard)?.SetVariable(name, v);
        else
            ZDebug.LogError("SetVariable AI Uuid = {0} Not Exist", uuid);
    }

    public void SetAiEnable(long uuid, bool available)
    {
        // Stored before the node is looked for, so that a switch set ahead of the load still
        // counts when LoadAITree decides whether to start the tree. UnLoadAITree forgets it.
        aiStateDict_?[uuid] = available;
        if (Find(uuid) is not { } node)
            ZDebug.LogError("SetVariable AI Uuid = {0} Not Exist", uuid);
        else if (available)
            node.BehaviorTree?.EnableTree();
        else
            Disable(node.BehaviorTree);
    }

    /// <summary>Whether somebody's tree runs, or will once it is there.</summary>
    public bool IsAiWanted(ZEntity host) => aiStateDict_ is { } asked && asked.TryGetValue(host.Uuid, out var isOn) ? isOn : host.GetAttr<bool>(EAttrLocalType.EAiIsEnabled);

    /// <summary>
    /// Without a dictionary nobody is found, so callers need no check of their own.
    /// </summary>
    AINode? Find(long uuid) => aiDict_ is { } all && all.TryGetValue(uuid, out var node) ? node : null;

    static void Call(AINode node, int eventId) => (node.BehaviorTree?.Blackboard as Blackboard)?.SendEvent(eventId);

    /// <summary>What fails while it ends concerns nobody else.</summary>
    static void Disable(BehaviorTree? tree)
    {
        try
        {
            tree?.DisableTree();
        }
        catch (Exception e)
        {
            // The tree cannot be null here, as nothing is called on null and so nothing throws.
            ZDebug.LogError(e, "AI {0} of {1} has not ended well", tree!.Source?.Name, tree.HostUuid);
        }
    }

    static void OnAITreeComplete(BehaviorTree behavior)
    {
        // LoadAITree hooks this to the trees of all hosts, so the end of anybody else's tree has
        // to be sorted out.
        if (ZEntityMgr.Instance.PlayerEnt is { } player && behavior.HostUuid == player.Uuid)
            player.SetAttr(EAttrLocalType.EAutoBattleAnim, false);
    }

    /// <summary>Riders do not fight by themselves.</summary>
    static void onEnterRide(long uuid)
    {
        // An unknown uuid gives null, which fails the pattern just as somebody who is no player
        // does.
        if (ZEntityMgr.Instance.GetEntity(uuid) is { IsPlayer: true } player)
            player.SetAttr(EAttrLocalType.EAutoBattleSwitch, false);
    }
}
