/*
 * Runs one NPC's part of a talk, driven by events that Init registers and UnInit takes away again.
 * NpcBeginTalk may start a turn to the speaker; execute then enters the talk, held back while the
 * player is still walking up, and NpcEndTalk turns the NPC back or ends at once. In between, other
 * events turn it, move its gaze or play clips, and Update finishes such a turn. NeedRot and
 * LastRot carry from step to step whether it has turned and which way it faced before.
 */
using DAraz.Pool.Collections;
using Halvor;
using Orvex.Utility;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Talks with the player: turns to him, looks at him, does what the talk asks for, and turns back.</summary>
public sealed class ZStateNpcInteractComp : ZStateNpcComp
{
    /// <summary>Seconds: the longest turn to the player, and the longest way back.</summary>
    const float rotTime_ = 3, recoverTime_ = 3;

    const string Head = "dp_head_point";

    readonly ZEventHandler<long> onBeginTalk_;
    readonly ZEventHandler onEndTalk_, onPlayerAutoMoveEnd_;
    readonly ZEventHandler<int> onChangeTalk_, onChangeEmote_;
    readonly ZEventHandler<bool> onNpcTalkRotateToPlayer_, onNpcTalkLookAtPlayer_;
    readonly ZEventHandler<string[]> onPlayTalkingAnims_;
    /// <summary>
    /// Set by npcTalkRotateToPlayer alone, not by the turn at the start of a talk; while it is
    /// true, onNpcTalkLookAtPlayer drops its requests.
    /// </summary>
    bool isRotatingInTalk_;

    /// <summary>The mind of its own goes on after the talk, unless somebody else has switched it off.</summary>
    bool isMindAwaited_;

    public ZStateNpcInteractComp()
    {
        onBeginTalk_ = new(beginTalkEvent);
        onEndTalk_ = new(endTalk);
        onPlayerAutoMoveEnd_ = new(onPlayerAutoMoveEnd);
        onChangeTalk_ = new(ChangeAction);
        onChangeEmote_ = new(emote => Host.Model.SetAttrEmoteInfo(emote, lastInterval: -1, dialogMode: true));
        onNpcTalkRotateToPlayer_ = new(npcTalkRotateToPlayer);
        onNpcTalkLookAtPlayer_ = new(onNpcTalkLookAtPlayer);
        onPlayTalkingAnims_ = new(onPlayTalkingAnims);
    }

    /// <summary>The player may still be on the way here, by himself.</summary>
    static bool IsAwaited => ZEntityMgr.Instance.PlayerEnt is { } player && player.GetComponent<CtrlAutoMoveComp>() is { IsInitialized: true } && !player.GetAttr<bool>(EAttrLocalType.EAutoMoveEnd);

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.PlayerAutoMoveEnd, onPlayerAutoMoveEnd_);
        Host.RegEvent(EEventLocalType.NpcBeginTalk, onBeginTalk_);
        Host.RegEvent(EEventLocalType.NpcEndTalk, onEndTalk_);
        Host.RegEvent(EEventLocalType.NpcChangeTalk, onChangeTalk_);
        Host.RegEvent(EEventLocalType.NpcChangeEmote, onChangeEmote_);
        Host.RegEvent(EEventLocalType.NpcTalkRotateToPlayer, onNpcTalkRotateToPlayer_);
        Host.RegEvent(EEventLocalType.NpcTalkLookAtPlayer, onNpcTalkLookAtPlayer_);
        Host.RegEvent(EEventLocalType.NpcPlayTalkingAnims, onPlayTalkingAnims_);
        Context?.Reset();
        // Asked before AIEnabled false goes out, so that the answer describes the time before this
        // state switched anything off.
        isMindAwaited_ = ZAIMgr.Instance.IsAiWanted(Host);
        Host.FireEvent(EEventLocalType.AIEnabled, false);
    }

    public override void UnInit(EActorState toState)
    {
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.PlayerAutoMoveEnd, onPlayerAutoMoveEnd_);
        Host.UnregEvent(EEventLocalType.NpcBeginTalk, onBeginTalk_);
        Host.UnregEvent(EEventLocalType.NpcEndTalk, onEndTalk_);
        Host.UnregEvent(EEventLocalType.NpcChangeTalk, onChangeTalk_);
        Host.UnregEvent(EEventLocalType.NpcChangeEmote, onChangeEmote_);
        Host.UnregEvent(EEventLocalType.NpcTalkRotateToPlayer, onNpcTalkRotateToPlayer_);
        Host.UnregEvent(EEventLocalType.NpcTalkLookAtPlayer, onNpcTalkLookAtPlayer_);
        Host.UnregEvent(EEventLocalType.NpcPlayTalkingAnims, onPlayTalkingAnims_);
        if (isMindAwaited_)
            Host.FireEvent(EEventLocalType.AIEnabled, true);
        resetLookAt();
        // Puts fixed weights in the two places that talking fills from LootAtWeight, so the talk's
        // weights don't outlast the state.
        Host.Model?.SetAttrLookAtWeights(-1, 0.01f, 0.6f, -1, -1);
        Host.Model?.SetAttrLookAtEyeOpen(false);
        isRotatingInTalk_ = false;
        base.UnInit(toState);
    }

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        // Waits for a turn asked for in mid-talk, during which the look is off. NeedRot then
        // decides: the talk's rule when facing the player, the everyday one when turned back.
        if (!isRotatingInTalk_ || !IsRotateEnd)
            return;
        isRotatingInTalk_ = false;
        Host.SetLocalAttrVirtualMoveType(EMoveType.MoveIdle);
        if (NeedRot)
            LookAt(LookAtUtil.CanInteractLookAt(NpcCfg));
        else
            resetLookAt();
    }

    protected override bool canLogicUpdate() => BehaviourState == ENpcBehaviour.BeforeTalk;

    protected override bool canExecute() => !IsAwaited;

    protected override void execute() => talking();

    void beginTalkEvent(long charUuid)
    {
        // A talk comes before whatever it was doing because of the player. Who is on the way back from one turns round again.
        var isTurningBack = IsRun && BehaviourState == ENpcBehaviour.Recover;
        if (IsRun && !isTurningBack)
            return;
        IsRun = true;
        BehaviourState = ENpcBehaviour.BeforeTalk;
        var (inField, targetRot, lastRot) = getInFieldInfo(charUuid);
        // Without a config, or without IsTurnToPlayer, no turn starts here. With it, a speaker
        // already in view is left to the eyes alone, unless the NPC was on the way back or the
        // config forces the turn.
        var isTurning = NpcCfg is { IsTurnToPlayer: true } config && (!inField || isTurningBack || config.IsForceFacePlayer);
        // On a broken-off way back LastRot is kept. An NPC that stood at 0 degrees, turned to 90
        // and is now passing 40 must later return to 0, not 40.
        SetRot(isTurning, targetRot, isTurningBack ? LastRot : lastRot);
        BeginLogicUpdate(0, isTurning ? rotTime_ : 0);
        if (isTurning)
            trySetRotateInteractIdle(true);
        LookAt(!isTurning && LookAtUtil.CanInteractLookAt(NpcCfg));
    }

    void talking()
    {
        BehaviourState = ENpcBehaviour.Talk;
        if (NeedRot)
            LookAt(LookAtUtil.CanInteractLookAt(NpcCfg));
        // The config holds the pair in the opposite order to the call: its second number goes
        // first. An array of another length is passed over.
        if (NpcCfg?.LootAtWeight is { Length: 2 } weights)
            Host.Model?.SetAttrLookAtWeights(-1, weights[1], weights[0], -1, -1);
        Host.Model?.SetAttrLookAtEyeOpen(true);
        if (NpcCfg is { LookAtNpc: 1 } && Host.Model is { } model)
            ZEntityMgr.Instance.PlayerEnt?.FireEvent(EEventLocalType.LookAtModel, model.ModelUuid, Head);
    }

    void endTalk()
    {
        if (NpcCfg is { LookAtNpc: 1 })
            ZEntityMgr.Instance.PlayerEnt?.FireEvent(EEventLocalType.LookAtModel, 0L, "");
        if (!NeedRot)
        {
            end();
            return;
        }
        DoRot(LastRot);
        trySetRotateInteractIdle(false);
        LookAt(false);
        enterRecover(recoverTime_);
    }

    void onPlayerAutoMoveEnd()
    {
        if (BehaviourState == ENpcBehaviour.Wait)
            execute();
    }

    void npcTalkRotateToPlayer(bool isRotateToPlayer)
    {
        IsRun = true;
        BehaviourState = ENpcBehaviour.Talk;
        // Already as asked, so no second turn starts and LastRot isn't overwritten with the facing
        // of the talk.
        if (isRotateToPlayer == NeedRot)
            return;
        var (inField, targetRot, lastRot) = getInFieldInfo(0);
        // In view, moving the eyes is enough. NeedRot stays false, so endTalk won't turn back
        // either.
        if (isRotateToPlayer && inField)
        {
            LookAt(LookAtUtil.CanInteractLookAt(NpcCfg));
            return;
        }
        if (isRotateToPlayer)
            SetRot(true, targetRot, lastRot);
        else
        {
            // DoRot has to come first, as it needs the LastRot that SetRot is about to replace
            // with a default.
            DoRot(LastRot);
            SetRot(false, default, default);
        }
        trySetRotateInteractIdle(isRotateToPlayer);
        isRotatingInTalk_ = true;
        LookAt(false);
    }

    void onNpcTalkLookAtPlayer(bool isLookAt)
    {
        // Update settles the look when the turn ends, so a request in between is dropped, not
        // stored.
        if (isRotatingInTalk_)
            return;
        IsRun = true;
        BehaviourState = ENpcBehaviour.Talk;
        LookAt(isLookAt);
    }

    void onPlayTalkingAnims(string[] anims)
    {
        if (anims is not { Length: > 0 })
            return;
        Host.Model.SetAttrActionInfo(0);
        var clips = ZList<string>.Rent(anims.Length);
        foreach (var name in anims)
            clips.Add(name);
        Host.Model?.SetAttrAnimBase(AnimBaseData.Rent(clips, null, -1));
        ZList<string>.Return(ref clips!);
    }

    void resetLookAt()
    {
        if (NpcCfg != null)
            LookAt(LookAtUtil.CanAutoLookAt(NpcCfg));
    }

    void LookAt(bool isLooking) => Host.FireEvent(EEventLocalType.LookAtEnable, isLooking);

    /// <summary>Whether the speaker stands where it can see him without a turn; the facing towards him, and the present one.</summary>
    /// <param name="charUuid">0 for the player</param>
    (bool InField, Quaternion TargetRot, Quaternion LastRot) getInFieldInfo(long charUuid)
    {
        var lastRot = Host.GetLocalAttrVirtualRot();
        // With no speaker to be found, it counts as in view and the target is the present facing,
        // so even a forced turn goes nowhere.
        if ((charUuid == 0 ? ZEntityMgr.Instance.PlayerEnt : ZEntityMgr.Instance.GetEntity(charUuid)) is not { } speaker)
            return (true, lastRot, lastRot);
        var way = speaker.GetLocalAttrVirtualPos() - Host.GetLocalAttrVirtualPos();
        // Height is dropped so that the NPC turns about the upright axis only: a way of (3, 2, 4)
        // becomes (3, 0, 4), and normalized (0.6, 0, 0.8).
        way.Y = 0;
        // If either model is missing, the speaker counts as out of view and a turn may follow.
        var inField = Host.Model is { } model && speaker.Model is { } other && LookAtUtil.InNpcField(model, other.ModelUuid, Vector3.Zero);
        return (inField, ZMathExtension.LookRotation(way.Normalized), lastRot);
    }

    /// <summary>Some stand in another way while they are turned to the player.</summary>
    void trySetRotateInteractIdle(bool isRotateToPlayer)
    {
        // Touches the idle only for an ENpc model whose row names a RotateInteractIdle; for others
        // both calls, there and back, do nothing.
        if (NpcCfg is { } config && Host.Model?.ModelType == EModelType.ENpc && ZModelTableMgr.Instance.TryGetModelTmpletId(config.ModelID, out var id)
            && ModelNpcTableBase.Rows.TryGetValue(id, out var row, false) && !string.IsNullOrEmpty(row.RotateInteractIdle))
            Host.SetAttr(EAttrModelType.EModelAnimOverrideByName, AnimBaseData.Rent(isRotateToPlayer ? row.RotateInteractIdle : "", EAnimBase.EIdle, -1));
    }
}
