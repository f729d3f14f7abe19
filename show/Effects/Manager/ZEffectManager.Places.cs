/*
 * Works out where an effect stands from its context alone, so that it can be measured before
 * anything is loaded. GetPlace finds the base point by PosModel, from the parent, an orbit, a path
 * or a fixed position, and GetEffectPos adds the offset when asked. A motion whose data is missing
 * is logged and placed at the origin.
 */
using DAraz;
using Orvex.ZGame;

namespace Orvex.ZEffect;

partial class ZEffectManager
{
    /// <summary>Where an effect stands, whether it is loaded or not.</summary>
    public Vector3 GetEffectPos(EffectContext context, bool withOffset)
    {
        var place = GetPlace(context);
        if (!withOffset || context.Offset == default)
            return place;
        // The offset turns with the parent if the effect follows it, otherwise with BelongRot.
        // Under EOffsetModel.Scale, an unturned offset of 1 upward becomes 2 when the parent's
        // scale is 2.
        var offset = (context.PosModel == EffectContext.EPosModel.FollowParent ? context.ParentRot : context.BelongRot) * context.Offset;
        return place + (context.OffsetModel == EOffsetModel.Scale ? Vector3.Scale(offset, context.ParentScale) : offset);
    }

    static Vector3 GetPlace(EffectContext context)
    {
        switch (context.PosModel)
        {
            case EffectContext.EPosModel.FollowParent or EffectContext.EPosModel.FollowParentOnStart:
                return context.ParentPos;
            case EffectContext.EPosModel.Surround:
                // The point lies Radius away from the parent, along forward as turned by CurRot.
                if (context.SurroundInfo is { } round)
                    return context.ParentPos + round.CurRot * (Vector3.Forward * round.Radius);
                ZDebug.LogError("特效缺少环绕数据 无法执行环绕运动 path:{0} uuid:{1}", context.DebugAddr, context.BelongUuid);
                return default;
            case EffectContext.EPosModel.Bessel:
                // Progress is the lived share of the whole time: 1 second of 4 asks for the point
                // at 0.25.
                if (context.BesselInfo?.BezierCurve is { } path)
                    return path.GetPoint(context.AliveTime / context.DestroyTime);
                ZDebug.LogError("特效缺少贝塞尔数据 无法执行贝塞尔运动 path:{0} uuid:{1}", context.DebugAddr, context.BelongUuid);
                return default;
            case EffectContext.EPosModel.Curve:
                if (context.CurveInfo is { Curve: { } curve } way)
                {
                    var at = curve.EvaluateNormalize(context.AliveTime / context.DestroyTime);
                    var forward = way.EndPos - way.StartPos;
                    // Equal start and end give no direction to look along, so the curve is then
                    // left unturned.
                    var turn = forward == default ? Quaternion.Identity : Quaternion.LookRotation(forward, Vector3.Up);
                    // The curve is drawn relative to the start. Scale stretches it sideways and
                    // along the way, while its height stays as drawn.
                    return way.StartPos + turn * new Vector3(at.X * way.Scale, at.Y, at.Z * way.Scale);
                }
                ZDebug.LogError("特效缺少曲线数据 无法执行曲线运动 path:{0} uuid:{1}", context.DebugAddr, context.BelongUuid);
                return default;
            default:
                return context.Position;
        }
    }
}
