using DAraz.Pool;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Stays where it is. Rings and rays ask for steps all the same: with each they look for whom they strike.</summary>
public sealed class BulletMotionNormal : BulletMotion
{
    protected override bool NeedSpeed => false;

    public override void OnEnter(ZEntity host, EBulletType bulletType, EBulletShapeType shapeType, BulletRunTableBase runTableRow)
    {
        base.OnEnter(host, bulletType, shapeType, runTableRow);
        if (runTableRow.IsStand)
            host.MoveModuleComp!.MoveComp.StickOnGround(false);
    }

    public override void Recycle() => ZObjectPool<BulletMotionNormal>.Shared.Recycle(this);

    protected override void DoMotion(float deltaTime)
    {
        if (CanMove && ShapeType is EBulletShapeType.BulletShapeBallRay or EBulletShapeType.BulletShapeRing)
            Context.SetSpeedMove(0, Host.GetLocalAttrVirtualRot() * Vector3.Forward, getMoveOption(), false);
    }
}
