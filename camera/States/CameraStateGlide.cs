/*
 * Adds sideways stiffness to the gliding camera and decides when it ends. It gives way to Default
 * once the player neither glides nor flows, or to GlidePhoto when that bit is set.
 */
using VeltEngine.Camrig;
using Zproto;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Accompanies somebody who glides.</summary>
public sealed class CameraStateGlide() : CameraStateGliding(ECameraState._reserve5)
{
    protected override void InitTransitions()
    {
        AddTransition(ECameraState.Default, static context => context.PlayerState is not (EActorState.ActorStateGlide or EActorState.ActorStateFlow));
        AddTransition(ECameraState.GlidePhoto, static context => context.ToStateBit[(int)ECameraState.GlidePhoto]);
    }

    protected override void OnEnter(ECameraState lastState)
    {
        // The base takes the vertical delays away, so only the horizontal ones are left to do
        // here.
        base.OnEnter(lastState);
        if (MiddleRig?.GetStage<CamrigComposer>() is { } composer)
            composer.m_HorizontalDamping = 0;
        if (MiddleRig?.GetStage<CamrigOrbitalTransposer>() is { } transposer)
            transposer.m_XDamping = 0;
    }
}
