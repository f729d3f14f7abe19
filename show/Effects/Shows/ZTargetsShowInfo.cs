/*
 * Keeps a list of targets and runs one effect for each, with the subclass saying how long to wait
 * and what to play. Init reads the targets from the protocol's parameters, OnUpdate starts each
 * effect when its delay has passed and updates it afterwards, and OnStop removes them. An EffectId
 * of 0 in an entry means that its effect hasn't started.
 */
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>An effect for each of several targets, each in its own time.</summary>
/// <typeparam name="TInfo">the info class itself</typeparam>
public abstract class ZTargetsShowInfo<TInfo, TData> : ZShowInfo<TInfo, TData> where TInfo : ZTargetsShowInfo<TInfo, TData> where TData : EffectData
{
    readonly List<MultiEffectRuntimeData> runtimeData_ = [];
    double initTime_;

    protected long FromUuid { get; private set; }

    /// <summary>The last of the delays.</summary>
    protected float CommonTime { get; private set; }

    public override void Init(TData record, long showId, int categoryId)
    {
        (initTime_, FromUuid) = (Time.RealtimeSinceStartupDouble, ShowContext.AttackerUuid);
        // The lists are somebody else's again when the stage has begun.
        if (ShowContext.ProtocolParam is { } param && MultiEffectRuntimeData.CountOf(param) is var count and > 0)
        {
            // The common time stands right behind the places of the targets: with 3 targets it is
            // entry 3.
            CommonTime = param.CustomParamFloatList![count];
            for (var i = 0; i < count; i++)
                runtimeData_.Add(MultiEffectRuntimeData.Of(param, i));
        }
        // Cleared after reading, so nothing can use the lists through this context later.
        ShowContext.ProtocolParam = null;
        base.Init(record, showId, categoryId);
    }

    protected abstract float DelayOf(in MultiEffectRuntimeData target);

    /// <returns>the number of the effect</returns>
    protected abstract long AddEffect(ref MultiEffectRuntimeData target);

    protected virtual void UpdateEffect(ref MultiEffectRuntimeData target, bool isThere) { }

    protected override void OnUpdate(float deltaTime)
    {
        // Measured from Init by the real clock, not summed up from deltaTime.
        var passed = Time.RealtimeSinceStartupDouble - initTime_;
        // Works on the entries themselves, so that a new EffectId and position stay in the list.
        // Nothing may be added to or taken from the list during this loop.
        foreach (ref var target in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(runtimeData_))
            if (target.EffectId != 0)
                UpdateEffect(ref target, target.Refresh());
            else if (passed >= DelayOf(target))
            {
                // Refreshed just before the start, so that AddEffect works with the target as it
                // is now and not as it was at Init.
                target.Refresh();
                target.EffectId = AddEffect(ref target);
            }
    }

    protected override void OnStop()
    {
        foreach (var target in runtimeData_)
        {
            // A copy is enough for the ref, because the entries are thrown away right after.
            var uid = target.EffectId;
            ShowEffects.Remove(ref uid);
        }
        runtimeData_.Clear();
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        runtimeData_.Clear();
        (initTime_, FromUuid, CommonTime) = (0, 0, 0);
    }
}
