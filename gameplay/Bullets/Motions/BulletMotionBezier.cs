/*
 * Lays the path once on entering and then passes it to the move context in each frame in which the
 * bullet may move; without a laid path DoMotion does nothing.
 */
using DAraz;
using DAraz.Pool;
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Flies along an authored path, which may be stretched so that it ends at the target.</summary>
public sealed class BulletMotionBezier : BulletMotion
{
    /// <summary>
    /// A mutable struct: were the field readonly, TryLay would fill a copy and the path would be
    /// lost.
    /// </summary>
    BulletPath path_;

    protected override bool NeedSpeed => false;

    public override void OnEnter(ZEntity host, EBulletType bulletType, EBulletShapeType shapeType, BulletRunTableBase runTableRow)
    {
        base.OnEnter(host, bulletType, shapeType, runTableRow);
        if (!path_.TryLay(host, runTableRow))
            ZDebug.LogError("Can not find bullet bezier path config, bullet id:{0} curve:{1}", runTableRow.Id, path_.Name);
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        path_.Return();
    }

    public override void Recycle() => ZObjectPool<BulletMotionBezier>.Shared.Recycle(this);

    protected override void DoMotion(float deltaTime)
    {
        if (CanMove && path_.IsLaid)
            path_.Follow(Context, getMoveOption());
    }
}
