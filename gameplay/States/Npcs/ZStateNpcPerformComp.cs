/*
 * Makes an NPC react to three events about the player: a gesture, a push and a skill. Each handler
 * follows the same path: the config must give the NPC such a reaction, Sees must find the player
 * in the matching state and within range, and only then are IsRun, BehaviourState and the rotation
 * set and a timed action or clip started. An event that fails a check leaves the NPC as it was.
 */
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Answers what the player does nearby: is glad of a gesture, staggers when he runs into it, and shrinks from a fight.</summary>
public sealed class ZStateNpcPerformComp : ZStateNpcComp
{
    const string PushedFromFront = "as_npc_f_base_stiff_b", PushedFromBehind = "as_npc_f_base_stiff_f";

    readonly ZEventHandler onActionEvent_, onPushEvent_, onBeSkillEvent_;

    public ZStateNpcPerformComp()
    {
        onActionEvent_ = new(actionEvent);
        onPushEvent_ = new(pushEvent);
        onBeSkillEvent_ = new(beSkillEvent);
    }

    /// <summary>Most people don't care.</summary>
    public bool HasReactions => NpcCfg is { } config && (config.PraiseActionId != 0 || config.ScareActionId != 0 || config.BePushedActionId is { Length: >= 2 });

    static Global Times => ZGlobalMgr<Global>.Instance;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        Host.RegEvent(EEventLocalType.NpcCheckAction, onActionEvent_);
        Host.RegEvent(EEventLocalType.NpcCheckPush, onPushEvent_);
        Host.RegEvent(EEventLocalType.NpcCheckBeSkill, onBeSkillEvent_);
    }

    public override void UnInit(EActorState toState)
    {
        Host.UnregEvent(EEventLocalType.NpcCheckAction, onActionEvent_);
        Host.UnregEvent(EEventLocalType.NpcCheckPush, onPushEvent_);
        Host.UnregEvent(EEventLocalType.NpcCheckBeSkill, onBeSkillEvent_);
        base.UnInit(toState);
    }

    protected override bool needRecover() => true;

    void actionEvent()
    {
        if (NpcCfg is not { PraiseActionId: not 0 and var praise } config || !Sees(EActorState.ActorStateAction, config.ResponseRange, out _))
            return;
        IsRun = true;
        BehaviourState = ENpcBehaviour.BeAction;
        SetRot(false, default, default);
        BeginLogicUpdate(praise, Times.ActionTimeCompliment);
    }

    void pushEvent()
    {
        // BePushedActionId serves only as a switch here: two entries or more let the NPC stagger,
        // but the clips are the two constants.
        if (NpcCfg is not { BePushedActionId.Length: >= 2 } || !Sees(EActorState.ActorStateRush, Times.NpcBePushedRange, out var way))
            return;
        IsRun = true;
        SetRot(false, default, default);
        // The sign of the dot product tells the side: facing (0, 0, 1) with the player at (0, 0,
        // -2), it is -2, so he pushes from behind. Exactly sideways gives 0 and counts as the
        // front.
        var isInFront = Vector3.Dot(Host.GetLocalAttrVirtualRot() * Vector3.Forward, way) >= 0;
        BehaviourState = ENpcBehaviour.Push;
        PlayAnim(isInFront ? PushedFromFront : PushedFromBehind, isInFront ? Times.ActionTimeFrontPushed : Times.ActionTimeBackPushed);
    }

    void beSkillEvent()
    {
        // Who is on an errand goes on as if nothing had happened.
        if (Host.MoveModuleComp?.IsInCtrl == true || NpcCfg is not { ScareActionId: not 0 and var scare } config || !Sees(EActorState.ActorStateSkill, config.ResponseRange, out var way))
            return;
        IsRun = true;
        BehaviourState = ENpcBehaviour.BeSkill;
        // Who walks goes on.
        var isStanding = Host.GetLocalAttrVirtualMoveType() == EMoveType.MoveIdle;
        // Only a standing NPC turns, level, to face the player, and its present facing is handed
        // over as the one to go back to.
        SetRot(isStanding, isStanding ? ZMathExtension.LookRotation(way with { Y = 0 }) : default, isStanding ? Host.GetLocalAttrVirtualRot() : default);
        BeginLogicUpdate(scare, Times.ActionTimeFrightened);
    }

    /// <summary>The player does so, near enough, while it has time.</summary>
    bool Sees(EActorState state, float range, out Vector3 way)
    {
        way = default;
        if (!CheckCanEnter() || ZEntityMgr.Instance.PlayerEnt is not { } player || player.StateMachine.CurrentState != state)
            return false;
        way = player.GetLocalAttrVirtualPos() - Host.GetLocalAttrVirtualPos();
        // Squares are compared to spare a root: for a range of 3, a distance of 2.9 passes with
        // 8.41 against 9. A distance equal to the range fails.
        return way.SquaredLength < range * range;
    }
}
