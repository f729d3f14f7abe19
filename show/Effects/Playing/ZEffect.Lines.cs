/*
 * Shapes effects of type Line: a curve from the effect's own place to an end point, with width,
 * colour and even the asset chosen by its length. The setters write to the context first and then
 * to the line if it is loaded; StartLine passes the stored values on once it is. On each placing
 * UpdateLine lets Draw compute the points and record both ends, and then FitLength measures
 * between them. FitLength may swap the asset through SwitchLine, after which the old line must not
 * be touched.
 */
using DAraz.Pool.Collections;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZEffect;

partial class ZEffect
{
    /// <summary>
    /// Shared by all effects and valid only within one UpdateLine: Draw fills it, UpdateLine hands
    /// it on and empties it. Two lines must not be updated at the same time.
    /// </summary>
    static readonly ZList<Vector3> cachePointList_ = ZList<Vector3>.Rent();

    public void SetEffectLineLength(float length)
    {
        context_!.LineRendererData.LineLength = length;
        if (effectLineCtrl_)
            effectLineCtrl_!.SetLength(length);
    }

    /// <summary>
    /// Null leaves the line without points.
    /// </summary>
    public void SetEffectLineLength(ZList<Vector3>? pointList)
    {
        var points = context_!.LineRendererData.LinePoints!;
        points.Clear();
        if (pointList is not null)
            foreach (var point in pointList)
                points.Add(point);
        if (effectLineCtrl_)
            effectLineCtrl_!.SetPointList(points);
    }

    public void SetEffectLineRadius(float radius)
    {
        context_!.LineRendererData.LineRadius = radius;
        if (effectLineCtrl_)
            effectLineCtrl_!.SetRadius(radius);
    }

    void StartLine(EffectContext context, ZEffectLineCtrl line)
    {
        effectLineCtrl_ = line;
        var data = context.LineRendererData;
        line.SetLength(data.LineLength);
        line.SetPointList(data.LinePoints!);
        line.SetRadius(data.LineRadius);
        line.ResetColorAndCount();
    }

    /// <summary>Hangs the ends on their bones, as soon as the line is there.</summary>
    void RebindLine()
    {
        var data = context_!.LineRendererData;
        if (!effectLineCtrl_ || !data.Rebind)
            return;
        // Lowered before the bones are sought, so one request means one try. While the line is not
        // loaded the request stays open.
        data.Rebind = false;
        if (string.IsNullOrEmpty(context_.BindTrans))
            return;
        foreach (var end in data.EndPointInfoList!)
        {
            end.BoneTransformBinder.Unbind();
            // The model's own bones come first and its mounts second. An end whose entity has no
            // model stays unbound.
            if (ZEntityMgr.Instance.GetEntity(end.TargetUUid)?.Model is { } model && model.ModelGoComp?.TryBindTransform(end.BindTrans, ref end.BoneTransformBinder) != true)
                model.MountComp?.TryBindTransform(end.BindTrans ?? "", ref end.BoneTransformBinder, context_.BindTransType);
        }
    }

    void UpdateLine()
    {
        if (!effectLineCtrl_)
            return;
        var line = effectLineCtrl_!;
        var data = context_!.LineRendererData;
        line.SetRadius(data.LineRadius);
        line.SetLength(data.LineLength);
        // The last end that is there shapes the line.
        foreach (var end in data.EndPointInfoList!)
        {
            if (!end.PosUpdated)
                break;
            // Draw empties the list before it fills it, which is why a later end replaces an
            // earlier one.
            Draw(data, context_.ParentPos, end);
        }
        line.SetPointList(cachePointList_);
        cachePointList_.Clear();
        // After a swap the line variable still points to the released one, so its alpha is left
        // alone.
        if (FitLength(data, line))
            line.SetAlpha(data.LineAlpha);
    }

    void Draw(EffectContext.LineRendererDataComp data, Vector3 from, EffectContext.EndPointInfo end)
    {
        var to = end.EndPos;
        var start = from + Towards(to - from) * context_!.Offset;
        var finish = to + Towards(from - to) * end.Offset;
        var turn = start - finish == default ? Quaternion.Identity : Quaternion.LookRotation(start - finish, Vector3.Up);
        var points = data.LinePoints!;
        // The turn looks from the finish back to the start, so a negative Z in ControlOffset leads
        // towards the target. From (0,0,0) to (0,0,10) without offsets, a ControlOffset of
        // (0,0,-5) puts the control point at (0,0,5).
        ZMathExtension.GetBezierCurvePoints(points, start, start + turn * data.ControlOffset, finish, data.Count);
        cachePointList_.Clear();
        foreach (var point in points)
            cachePointList_.Add(point);
        if (context_.AliveTime < data.LineTime)
        {
            // It grows: what is beyond its tip is left out, and the tip moves on between two points.
            var tip = (int)(context_.AliveTime / data.LineTime * data.Count);
            while (cachePointList_.Count > tip + 1)
                cachePointList_.RemoveAt(cachePointList_.Count - 1);
            context_.AliveTime += Time.DeltaTime;
        }
        // Passed over once the line is fully grown, as the list is then as long as points; this
        // also keeps a LineTime of 0 out of the division.
        if (cachePointList_.Count < data.Count + 1 && cachePointList_.Count < points.Count)
        {
            var last = cachePointList_.Count - 1;
            var piece = data.LineTime / data.Count;
            // Uses the time already moved on above: at 0.27 the last point lies 0.7 of the way
            // from point 2 to point 3.
            cachePointList_[last] = Vector3.Lerp(points[last], points[last + 1], (context_.AliveTime - piece * last) / piece);
        }
        (data.LastStartPosition, data.LastTargetPosition) = (effectTrans_!.Position, to);
    }

    /// <summary>
    /// Height is ignored, so offsets stay level on a slope. If one end is straight above the other,
    /// they follow the axes of the world.
    /// </summary>
    static Quaternion Towards(Vector3 way) => new Vector3(way.X, 0, way.Z) is var flat && flat == default ? Quaternion.Identity : Quaternion.LookRotation(flat, Vector3.Up);

    /// <summary>Width, colour and look by the line's length. False when it became another effect.</summary>
    bool FitLength(EffectContext.LineRendererDataComp data, ZEffectLineCtrl line)
    {
        if (data.LineLengthConfigDict is not { } looks)
            return true;
        var length = Vector3.Distance(data.LastStartPosition, data.LastTargetPosition);
        foreach (var ((lower, upper), look) in looks)
        {
            // The lower bound is outside and the upper inside: a length of 4 is not in 4 to 8, but
            // 8 is. A length of 6 gives a part of 0.5, so widths 1 and 3 make 2.
            if (length <= lower || length > upper)
                continue;
            if (SwitchLine(look.Address))
                return false;
            var part = (length - lower) / (upper - lower);
            line.SetRadius(Mathf.Lerp(look.StartWidth, look.EndWidth, part));
            line.SetLineColor(BlendHue(look.StartColor, look.EndColor, part));
            return true;
        }
        return !SwitchLine(data.DefaultAddr);
    }

    bool SwitchLine(string? address)
    {
        if (string.IsNullOrEmpty(address) || Hash(address) == context_!.Addr)
            return false;
        // Has to come before LoadEffect, which does nothing unless the status is back at ENone.
        Release();
        context_.ChangeAddr(address);
        LoadEffect();
        return true;
    }

    static Color BlendHue(Color from, Color to, float part)
    {
        from.ToHsv(out var h1, out var s1, out var v1);
        to.ToHsv(out var h2, out var s2, out var v2);
        // Hue is mixed as a plain number and does not take the shorter way round the wheel:
        // halfway between a tenth and nine tenths lies a half.
        return Color.FromHsv(Mathf.Lerp(h1, h2, part), Mathf.Lerp(s1, s2, part), Mathf.Lerp(v1, v2, part));
    }
}
