/*
 * Looks the summoner up anew in each frame and gives its uuid to the move context; if it is gone,
 * or the bullet may not move, the context is reset.
 */
using DAraz.Pool;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Keeps its place beside the one who sent it.</summary>
public sealed class BulletMotionFollow : BulletMotion
{
    protected override bool NeedSpeed => false;

    public override void Recycle() => ZObjectPool<BulletMotionFollow>.Shared.Recycle(this);

    protected override void DoMotion(float deltaTime)
    {
        if (CanMove && ZEntityMgr.Instance.GetEntity(Host.GetAttr<long>(EAttrType.AttrSummonerId)) is { } summoner)
            Context.SetFollowMove(RunTableRow.FollowConfigId, summoner.Uuid, false);
        else
            Context?.Reset();
    }
}
