using Orvex.ZAnim;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Walks in any direction while the body faces one: whoever aims, or poses for a photo.</summary>
public sealed class ZStateEightDirMoveComp : ZStateComponent
{
    Vector3 Direction => Host.GetAttr<Vector3>(EAttrLocalType.EVirtualMoveDir).Normalized;

    public override void Update(float deltaTime)
    {
        var isStuck = Host is MonsterEnt monster ? !monster.IsFlying : !Host.IsPlayer && Host.EntType is EEntityType.EntChar or EEntityType.EntNpc;
        Context.SetSpeedMove(ZMoveDataMgr.GetWalkSpeed(Host), Direction, isStuck ? EMoveOption.EStickGround : 0, IsPredicted);
        Context.SetAngleSpeedRotate(Host.GetLocalAttrVirtualRot(), Global.SelfPhotoRotateSpeed, IsPredicted);
    }

    protected override void OnMoveComplete() => playMoveAnim();

    /// <summary>The direction as the body sees it: x to the right, y to the front.</summary>
    void playMoveAnim()
    {
        var (facing, move) = (Host.GetLocalAttrVirtualRot() * Vector3.Forward, Direction);
        var param = Vector2.Zero;
        if (!Mathf.Approximately(new Vector2(move.X, move.Z).Length, 0))
        {
            var angle = Vector3.SignedAngle(new(facing.X, 0, facing.Z), new(move.X, 0, move.Z), Vector3.Up) * Mathf.Deg2Rad;
            param = new(MathF.Sin(angle), MathF.Cos(angle));
        }
        if (Host.StateMachine.CurrentState == EActorState.ActorStateSelfPhoto)
            Play(EAnimBase.EAnimSelfPhoto, param);
        else if (Host.GetAttr<int>(EAttrLocalType.EPlayAimingAnimCnt) <= 0)
            Play(EAnimBase.EAimMove, param);
    }
}
