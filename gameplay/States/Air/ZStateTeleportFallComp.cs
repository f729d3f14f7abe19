/*
 * Lets a body drop straight down, with a vanishing buff at the start and an appearing one at the
 * end. Update reads the vertical speed from the jump attribute, and OnMoveComplete writes the
 * result there for the next Update and picks the animation.
 */
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Falls until it is put elsewhere.</summary>
public sealed class ZStateTeleportFallComp : ZStateComponent
{
    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        if (!Host.InCutscene && ZEntityHelper.TryGetDisappearDeadCfg(Host, out var show))
            ZEntityHelper.AddClientBuff(Host, show.BuffId);
    }

    public override void UnInit(EActorState toState)
    {
        // The dissolution ends before the appearing buff is added, so the two do not overlap.
        base.UnInit(toState);
        ZEntityHelper.EndDissolution(Host);
        if (!Host.InCutscene && ZEntityHelper.TryGetAppearBornCfg(Host, out var show))
            ZEntityHelper.AddClientBuff(Host, show.BuffId);
    }

    public override void Update(float deltaTime) => Context
        .SetParabolaMove(Host.GetLocalAttrJumpVerVelocity(), Global.Gravity, 0, 0, default, 0, 0, EMoveOption.ECheckVerHit, 0, IsPredicted)
        .SetAngleSpeedRotate(Host.GetLocalAttrVirtualRot(), 0, false);

    protected override void OnMoveComplete()
    {
        var result = (EMoveResult)Host.GetAttr<int>(EAttrLocalType.EContextMoveGOResult);
        // Chosen anew after each move, so the landing animation starts near the ground, before the
        // body touches it.
        Play(result.HasFlag(EMoveResult.ENearGround) ? EAnimBase.EJumpEnd : EAnimBase.EJumpFall);
        if (result.HasFlag(EMoveResult.EOnGround))
            Host.SetLocalAttrJumpVerVelocity(0);
        // The player's body gains its speed by itself.
        else if (!Host.IsPlayer)
            Host.SetLocalAttrJumpVerVelocity(Host.GetAttr<float>(EAttrLocalType.EContextMoveVerticalSpeed));
    }
}
