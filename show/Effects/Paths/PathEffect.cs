using Orvex.Define;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>
/// An effect that runs along a path to show the way. One that runs over and over has two: while one fades at the end the other sets off.
/// </summary>
sealed class PathEffect
{
    readonly ZPathWayItemBase way;
    readonly int start, end;
    readonly float speed, interval;
    readonly bool isPlayOnce;
    readonly long[] effects;

    int running, index;
    float t, waited;

    public PathEffect(ZPathWayItemBase way, int start, int end, float speed, bool isPlayOnce, float interval)
    {
        (this.way, this.start, this.end, this.speed, this.isPlayOnce, this.interval) = (way, start, end, speed, isPlayOnce, interval);
        index = start;
        effects = new long[isPlayOnce ? 1 : 2];
        foreach (ref var effect in effects.AsSpan())
            effect = Show();
    }

    /// <returns>false once it has come to its end for good</returns>
    public bool Update(float deltaTime)
    {
        (index, t) = Advance(speed * deltaTime);
        Place();
        if (index != end)
            return true;
        if (isPlayOnce)
            return false;
        if (!Mathf.Approximately(interval, 0) && (waited += deltaTime) <= interval)
            return true;
        waited = 0;
        running = (running + 1) % effects.Length;
        (index, t) = (start, 0);
        if (Place() is { } context)
            context.NeedResetRenderer = true;
        return true;
    }

    public void Stop()
    {
        foreach (var effect in effects)
            ZEffectManager.Instance.RemoveEffect(effect);
        way.Recycle();
    }

    long Show()
    {
        var (position, rotation) = Find();
        var context = EffectContext.Rent(StringConstDefine.EFFECT_PATHWAY, EEffectType.Normal, EShowInfoType.EAttack);
        (context.Position, context.Rotation, context.IgnoreCullingLimit, context.PosModel) = (position, rotation, true, EffectContext.EPosModel.Custom);
        context.DestroyTime = float.MaxValue;
        return ZEffectManager.Instance.AddEffect(context);
    }

    EffectContext? Place()
    {
        if (ZEffectManager.Instance.GetEffectContext(effects[running]) is not { } context)
            return null;
        (context.Position, context.Rotation) = Find();
        return context;
    }

    /// <summary>Where the running effect is, and looks to the next point or, at the last one, away from the one before.</summary>
    (Vector3, Quaternion) Find()
    {
        var isLast = index >= way.Points.Count - 1;
        var place = isLast ? way.GetPoint(index)!.Position : way.GetPoint(index, index + 1, t);
        var ahead = isLast ? place - (way.GetPoint(index - 1)?.Position ?? place) : way.GetPoint(index + 1)!.Position - place;
        return (way.GetWorldPos(place), ZMathExtension.LookRotation(ahead));
    }

    // In a tunnel of wind the last stretch is left out.
    (int, float) Advance(float distance)
    {
        if (index >= end)
            return (end, 0);
        var next = index + 1;
        var (length, goal) = (way.GetLength(index, next), way.GetLength(index, next) * t + distance);
        while (next < end && length < goal)
            length = way.GetLength(index, ++next);
        if (length < goal || (next == end && way is ZTranslateWayItem))
            return (end, 0);
        var last = way.GetLength(next - 1, next);
        return (next - 1, last > 0 ? (last - (length - goal)) / last : 0);
    }
}
