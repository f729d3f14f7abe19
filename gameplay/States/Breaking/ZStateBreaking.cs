/*
 * Runs the stagger of a broken monster on an animation level of its own. OnEnter starts the mover,
 * plays the break and its loop, registers for events and publishes a BreakShowEvent. While the
 * state lasts, the handlers play the end of the break or a reaction to a blow. OnExit clears the
 * level and unregisters what OnEnter registered.
 */
using DAraz.Pool.Collections;
using Halvor;
using Orvex.ZAnim;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A monster whose guard has been broken staggers until the server ends it.</summary>
sealed class ZStateBreaking : ZState
{
    /// <summary>
    /// Play and OnExit must use the same level, or the stagger would stay on after the state.
    /// </summary>
    const EAnimBaseLevel Level = EAnimBaseLevel.EHighHighHigh;

    /// <summary>
    /// Kept in fields so that the same handler objects are passed when registering and
    /// unregistering.
    /// </summary>
    readonly ZEventHandler onBreakStageChanged_, onStiffChanged_;
    /// <summary>
    /// Remembers whether the stiff handler was registered, so OnExit does not need the table again.
    /// </summary>
    bool isBkCanStiff_;

    public ZStateBreaking() : base(EActorState.ActorStateBreaking) => (onBreakStageChanged_, onStiffChanged_) = (new(onBreakStageChanged), new(onStiffChanged));

    /// <summary>
    /// Null for whatever is not a monster, and for monsters without a row.
    /// </summary>
    public static MonsterTableBase? RowOf(ZEntity host) =>
        host.EntType == EEntityType.EntMonster && MonsterTableBase.Rows.TryGetValue(host.GetAttr<int>(EAttrType.AttrId), out var row) ? row : null;

    public override void OnEnter(EActorState lastState)
    {
        Host.GetComponent<ZStateSeqBaseAnimComp>()?.Init(lastState);
        StartMover(Host.StateMoveComp, State);
        Play([EAnimBase.EBreakStart, EAnimBase.EBreakLoop], default, -1);
        Host.RegEvent(EEventLocalType.OnBreakStageChanged, onBreakStageChanged_);
        // A missing row counts as one that cannot be hit.
        isBkCanStiff_ = RowOf(Host) is { BkCanBeHit: true };
        if (isBkCanStiff_)
            Host.RegEvent(EEventLocalType.OnStiffStageChanged, onStiffChanged_);
        GlobalBroker.GetPublisher<BreakShowEvent>().Publish(new(Host));
    }

    public override void OnExit(EActorState toState)
    {
        Host.SetAttrAnimBaseWithLevel(null, Level);
        Host.GetComponent<ZStateSeqBaseAnimComp>()?.UnInit(toState);
        EndMover(State);
        Host.UnregEvent(EEventLocalType.OnBreakStageChanged, onBreakStageChanged_);
        if (isBkCanStiff_)
            Host.UnregEvent(EEventLocalType.OnStiffStageChanged, onStiffChanged_);
    }

    void onBreakStageChanged()
    {
        // Only the animation changes here; the state itself goes on until OnExit.
        if (Host.GetAttr<int>(EAttrType.AttrBreakingStage) == (int)EBreakingStage.BreakEnd)
            Play([EAnimBase.EBreakEnd], default, -1);
    }

    /// <summary>The player's own blows are shown when he strikes.</summary>
    void onStiffChanged()
    {
        if (Host.GetAttr<long>(EAttrLocalType.EAttrStiffTarget) == ZEntityMgr.Instance.PlayerUuid)
            return;
        var direction = (Host.GetAttr<Quaternion>(EAttrLocalType.EAttrStiffRot) * Vector3.Forward).Normalized;
        // The reaction starts from its beginning and leads back into the loop. The direction is
        // turned round before the parameter is worked out.
        Play([EAnimBase.EStiff, EAnimBase.EBreakLoop], ZBattleUtils.GetStiffAnimParam(Host, -direction), 0);
    }

    /// <param name="param">of the first one</param>
    void Play(ReadOnlySpan<EAnimBase> sequence, Vector2 param, float normalizedTime)
    {
        var data = AnimBaseData.Rent((ZList<EAnimBase>?)null, (ZList<float>?)null, null, false);
        foreach (var animation in sequence)
        {
            data.states.Add(animation);
            // The list is still empty for the first animation, so it alone gets the parameter and
            // the others get zero.
            data.sparams.Add(data.sparams.Count == 0 ? param : default);
        }
        data.normalizedTimes.Add(normalizedTime);
        Host.SetAttrAnimBaseWithLevel(data, Level);
    }
}
