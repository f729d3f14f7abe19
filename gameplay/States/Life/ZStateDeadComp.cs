using Orvex.Util;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Falls down and lies still.</summary>
public sealed class ZStateDeadComp : ZStateComponent
{
    /// <summary>Seconds until the fall has ended.</summary>
    const double FallTime = 2;

    /// <summary>Stands for the end of every animation: only there all bodies lie.</summary>
    const float LyingTime = 999;

    const float Running = -1;

    /// <summary>Where the animation of who lies already begins.</summary>
    const float Lying = 1;

    double startTime_;

    /// <summary>Was struck down before: nobody gets up to die.</summary>
    public bool IsDown => Host.Model?.AnimComp?.ControllerState.baseStateEnum == EAnimBase.EDead;

    /// <summary>The last blow has laid the body down.</summary>
    bool WasThrown => (EBehitType)Host.GetAttr<int>(EAttrLocalType.EAttrStiffType)
        is EBehitType.BehitStiffDown or EBehitType.BehitStiffAir or EBehitType.BehitStiffFlow or EBehitType.BehitStiffAction;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        startTime_ = ZTimeUtils.FrameTime;
        if (Host.EntType is EEntityType.EntMonster or EEntityType.EntChar)
        {
            Host.MoveModuleComp!.MoveComp.SimpleMoveGo(true);
            Play(EAnimBase.EDead, new(StiffUtils.IsStiffDirDown(Host) ? 1 : 0, 0), IsDown || fromState == EActorState.ActorStateDead && WasThrown ? Lying : Running, true);
        }
        Host.Dead();
    }

    public override void Update(float deltaTime)
    {
        // Who died in the air is still falling.
        if (Host.IsPlayer)
            Host.MoveModuleComp!.MoveComp.SimpleMoveGo(false);
        if (startTime_ <= 0 || ZTimeUtils.FrameTime - startTime_ <= FallTime)
            return;
        Host.SetAttr(EAttrModelType.EModelAnimPersistTime, LyingTime);
        startTime_ = 0;
    }

    public override void UnInit(EActorState toState)
    {
        Host.SetAttr(EAttrModelType.EModelAnimPersistTime, Running);
        startTime_ = 0;
        base.UnInit(toState);
    }
}
