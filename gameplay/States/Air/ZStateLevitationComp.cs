/*
 * Lifts a body at a fixed speed and pushes it forward where it faces. Init plays the start and the
 * loop once, and Update renews the movement from the current rotation.
 */
using Orvex.Define;
using Halvor;
using Halvor.Table;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Is carried upwards.</summary>
public sealed class ZStateLevitationComp : ZStateComponent
{
    static GlobalParkour GlobalParkour => ZGlobalMgr<GlobalParkour>.Instance;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        MoveEffects.Show(Host, StringConstDefine.EFFECT_LEVITATION_UP);
        Play([(EAnimBase.ELevitation, default), (EAnimBase.ELevitationLoop, default)]);
    }

    public override void Update(float deltaTime)
    {
        var rotation = Host.GetLocalAttrVirtualRot();
        // Both speeds come from the table, so steering changes the direction and never the pace.
        var velocity = rotation * Vector3.Forward * GlobalParkour.LevitationCtrlHorizontalSpeed + Vector3.Up * GlobalParkour.LevitationVerticalSpeed;
        Context.SetSpeedMove(velocity.Length, velocity.Normalized, 0, IsPredicted).SetSimpleRotate(rotation, true);
    }
}
