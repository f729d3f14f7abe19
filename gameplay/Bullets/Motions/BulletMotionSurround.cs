/*
 * Keeps the orbit as radius, angle and zoom direction in the host's AttrSurroundBulletComponent.
 * BeginOrbit derives it from where the bullet stands, DoMotion hands it to the move context, and
 * TakeOrbit writes back what the step has reached. If that last call were left out, the next step
 * would start from the old orbit again.
 */
using DAraz;
using DAraz.Pool;
using Halvor;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Circles the one who sent it.</summary>
public sealed class BulletMotionSurround : BulletMotion
{
    protected override bool NeedSpeed => true;

    /// <summary>
    /// Reads Host, so it can be used only after base.OnEnter.
    /// </summary>
    ZEntity? Summoner => ZEntityMgr.Instance.GetEntity(Host.GetAttr<long>(EAttrType.AttrSummonerId));

    public override void OnEnter(ZEntity host, EBulletType bulletType, EBulletShapeType shapeType, BulletRunTableBase runTableRow)
    {
        base.OnEnter(host, bulletType, shapeType, runTableRow);
        if (!BeginOrbit(host, Summoner))
            ZDebug.LogError($"[BulletStage] Surround uuid:{host.Uuid} bullet:{host.GetAttr<int>(EAttrType.AttrId)} stage:{host.GetBulletAttr().Stage} summoner is null! "
                + $"SummonerUuid:{host.GetAttr<long>(EAttrType.AttrSummonerId)}");
    }

    public override void OnMoveCompleted() => TakeOrbit(Host);

    public override void Recycle() => ZObjectPool<BulletMotionSurround>.Shared.Recycle(this);

    /// <returns>false without anybody to circle</returns>
    internal static bool BeginOrbit(ZEntity host, ZEntity? summoner)
    {
        if (summoner == null)
            return false;
        // Points from the summoner to the bullet. The radius is its full length, height included:
        // (3, 0, 4) gives 5.
        var way = host.GetLocalAttrVirtualPos() - summoner.GetLocalAttrVirtualPos();
        using var writer = AttrComponentUtil.GetWriterNotifyNo<AttrSurroundBulletComponent>(host);
        (writer.Value.Radius, writer.Value.Angle) = (way.Length, ZMathExtension.LookRotation(way, host.GetLocalAttrVirtualRot()).EulerAngles.Y);
        // Steps tell of the way only when it turns.
        host.SetAttr(EAttrLocalType.EContextMoveSurroundIsZoomOut, writer.Value.ZoomType);
        return true;
    }

    /// <summary>The next step goes on where this one has led.</summary>
    internal static void TakeOrbit(ZEntity host)
    {
        using var writer = AttrComponentUtil.GetWriterNotifyNo<AttrSurroundBulletComponent>(host);
        // Replaces the whole component, so a field that is not listed here falls back to its
        // default.
        writer.Value = new()
        {
            Radius = host.GetAttr<float>(EAttrLocalType.EContextMoveSurroundRadius), ZoomType = host.GetAttr<bool>(EAttrLocalType.EContextMoveSurroundIsZoomOut),
            Angle = host.GetAttr<float>(EAttrLocalType.EContextMoveSurroundCurrentAngle),
        };
    }

    protected override void DoMotion(float deltaTime)
    {
        if (Summoner is not { } summoner || !CanMove)
        {
            // Ends the running move, so the bullet does not go on circling a summoner that is
            // gone.
            Context?.Reset();
            return;
        }
        Context.SetSurroundMove(summoner.Uuid, Host.GetSurroundBulletAttr(), CurSpeed, RunTableRow.ZoomIsLoop, RunTableRow.ZoomSpeed, RunTableRow.MinZoom, RunTableRow.MaxZoom,
            Host.GetAttr<Vector3>(EAttrType.AttrOffset).Y, true);
        // Turns the bullet along with its orbit; the speed is in degrees, so 90 over 1/30 s is 3
        // degrees.
        Context.SetAngleSpeedRotate(Host.GetLocalAttrVirtualRot() * Quaternion.AngleAxis(CurSpeed * deltaTime, Vector3.Up), CurSpeed, true);
    }
}
