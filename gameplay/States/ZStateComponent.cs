using DAraz.Interface;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Orvex.ZAnim;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows a state: plays the actor's animations and moves what is drawn. It runs from Init to UnInit.</summary>
public abstract class ZStateComponent : ZComponent, IUpdate
{
    readonly ZEventHandler onMoveComplete_;
    LastAnimation last_;

    protected ZStateComponent()
    {
        onMoveComplete_ = new(OnMoveComplete);
        Enabled = false;
    }

    protected sealed override bool IsOnAtFirst => false;

    protected static Global Global => ZGlobalMgr<Global>.Instance;

    protected MoveContext? Context => Host.MoveModuleComp?.MoveGOContext;

    /// <summary>What plays, as far as this state knows.</summary>
    protected EAnimBase CurrentAnimation => last_.State;

    /// <summary>Over which other animations those of this state go.</summary>
    protected virtual EAnimBaseLevel AnimationLevel => EAnimBaseLevel.ENormal;

    /// <summary>What this client does not steer is moved ahead of what it knows.</summary>
    protected bool IsPredicted => !Host.IsPlayer;

    protected float TurnVelocity =>
        Host.TryGetAttr<float>(EAttrType.AttrTurnVelocity, out var own) && !Mathf.Approximately(own, 0) ? own : Global.TurnVelocity;

    public virtual void Init(EActorState fromState)
    {
        Enabled = true;
        last_ = default;
        Host.RegEvent(EEventLocalType.MoveGOComplete, onMoveComplete_);
    }

    public virtual void UnInit(EActorState toState)
    {
        Context?.Reset();
        Host.UnregEvent(EEventLocalType.MoveGOComplete, onMoveComplete_);
        Enabled = false;
        last_ = default;
    }

    public virtual void Update(float deltaTime) { }

    /// <summary>What is drawn has been moved or turned in this frame.</summary>
    protected virtual void OnMoveComplete() { }

    /// <param name="normalizedTime">where to begin; from 0 on it begins there even if it plays already</param>
    protected virtual void Play(EAnimBase animation, Vector2 param = default, float normalizedTime = -1, bool stayLastFrame = false, float fadeDuration = -1)
    {
        if (last_.Take(animation, param, normalizedTime))
            Host.SetAttrAnimBaseWithLevel(AnimBaseData.Rent(animation, normalizedTime, param, fadeDuration, stayLastFrame), AnimationLevel);
    }

    /// <summary>Plays one after the other.</summary>
    protected void Play(ReadOnlySpan<(EAnimBase Animation, Vector2 Param)> sequence, float normalizedTime = -1) =>
        Play(sequence, [normalizedTime]);

    protected void Play(ReadOnlySpan<(EAnimBase Animation, Vector2 Param)> sequence, ReadOnlySpan<float> normalizedTimes, bool lastStayLastFrame = false)
    {
        foreach (var (animation, param) in sequence)
            last_.Take(animation, param);
        Host.SetAttrAnimBaseWithLevel(SequenceOf(sequence, normalizedTimes, lastStayLastFrame), AnimationLevel);
    }

    /// <param name="normalizedTimes">where each of them begins, or all</param>
    protected static AnimBaseData SequenceOf(ReadOnlySpan<(EAnimBase Animation, Vector2 Param)> sequence, ReadOnlySpan<float> normalizedTimes, bool lastStayLastFrame = false)
    {
        var data = AnimBaseData.Rent((ZList<EAnimBase>?)null, (ZList<float>?)null, null, lastStayLastFrame);
        foreach (var (animation, param) in sequence)
        {
            data.states.Add(animation);
            data.sparams.Add(param);
        }
        foreach (var time in normalizedTimes)
            data.normalizedTimes.Add(time);
        return data;
    }

    /// <summary>Clips of the upper body end with the state; its own states play on.</summary>
    protected void EndUpperClips()
    {
        if (Host.GetAttrAnimUpper() is { clipNames.Count: > 0 })
            Host.SetAttrAnimUpper(null);
    }

    /// <summary>Flyers and what has no feet keep the height that they are told.</summary>
    protected bool IsOnFeet() => Host.IsPlayerCtrl
        ? Host.Model?.GetAttrStickGroundType() == EStickGroundType.Rotation
        : Host.GetAttr<int>(EAttrModelType.EModelLod) != (int)EModelLod.ECulling && Host switch
        {
            MonsterEnt monster => !monster.IsFlying,
            PetEnt pet => !pet.IsFlying,
            CharEnt => Host.GetInteractSitStage() == 0 && !Host.GetAttr<bool>(EAttrLocalType.EHandInHandIsSimulate),
            NpcEnt or VehicleEnt => true,
            _ => false,
        } && Host.IsStickGround;

    protected static float AngleAbout(in Vector3 from, in Vector3 to) => Vector3.SignedAngle(from, to, Vector3.Up);

    protected static float AngleAbout(in Quaternion from, in Quaternion to) => AngleAbout(from * Vector3.Forward, to * Vector3.Forward);
}
