/*
 * Keeps the times of an effect and the handlers for its loading and its end, in a pooled record
 * behind properties of the context. Renting stamps the begin time, and recycling restores the
 * defaults and lets go of the handlers. Most properties pass straight through; DestroyTime and
 * IsLoop work out their answer with the help of the asset's own duration.
 */
using DAraz.Pool;
using Orvex.Util;
using Orvex.ZEffect;
using VeltEngine;

namespace Orvex.ZGame;

partial class EffectContext
{
    /// <summary>How long it lives, and who wants to know.</summary>
    public sealed class LifeCycleDataComp : IObjPooled
    {
        public Action<long>? OnDestroy, OnLoaded;
        public bool AutoLoad, DelayDestroyStopParticle, DelayDestroyAlpha;
        public double BeginTime;
        /// <summary>
        /// DestroyTime starts at -1, which here means that no time of its own was set, not that it
        /// lives without end.
        /// </summary>
        public float DestroyTime, DelayDestroyTime, AliveTime, AliveTimeAfterDestroyed;
        public EEffectCheckOption CheckOption;

        LifeCycleDataComp() => OnRecycle();

        /// <summary>
        /// Taken at renting, so a begin time that differs has to be set afterwards.
        /// </summary>
        public void OnRent() => BeginTime = ZTimeUtils.FrameTime;

        public void OnRecycle()
        {
            (OnDestroy, OnLoaded, AutoLoad, DelayDestroyStopParticle, DelayDestroyAlpha) = (null, null, true, false, false);
            (BeginTime, DestroyTime, DelayDestroyTime, AliveTime, AliveTimeAfterDestroyed, CheckOption) = (0, -1, 0, 0, 0, 0);
        }

        public void Recycle() => ZObjectPool<LifeCycleDataComp>.Shared.Recycle(this);
    }

    /// <summary>Called with the effect's number when it is over.</summary>
    public Action<long>? OnDestroy { get => lifeCycleDataComp_!.OnDestroy; set => lifeCycleDataComp_!.OnDestroy = value; }
    public Action<long>? OnLoaded { get => lifeCycleDataComp_!.OnLoaded; set => lifeCycleDataComp_!.OnLoaded = value; }
    public bool AutoLoad { get => lifeCycleDataComp_!.AutoLoad; set => lifeCycleDataComp_!.AutoLoad = value; }
    public double BeginTime { get => lifeCycleDataComp_!.BeginTime; set => lifeCycleDataComp_!.BeginTime = value; }

    /// <summary>Seconds of life; those that its asset names unless it is above 0. Below 0 it lives until somebody removes it.</summary>
    public float DestroyTime
    {
        // An own time of 2.5 is returned as it is, while 0 or -1 gives the asset's MaxDuration.
        // Setting -1 therefore does not make an effect endless when its asset names 3 seconds.
        get => lifeCycleDataComp_!.DestroyTime is var own and > float.Epsilon ? own : AssetConfigData.MaxDuration;
        set => lifeCycleDataComp_!.DestroyTime = value;
    }

    /// <summary>
    /// Asks the worked-out time, so it is true only when no time of its own is set and the asset's
    /// is about -1. Another negative number, such as -2, does not count as a loop.
    /// </summary>
    public bool IsLoop => Mathf.Approximately(DestroyTime, -1);

    /// <summary>Seconds that it takes to go.</summary>
    public float DelayDestroyTime { get => lifeCycleDataComp_!.DelayDestroyTime; set => lifeCycleDataComp_!.DelayDestroyTime = value; }
    public bool DelayDestroyStopParticle { get => lifeCycleDataComp_!.DelayDestroyStopParticle; set => lifeCycleDataComp_!.DelayDestroyStopParticle = value; }
    public bool DelayDestroyAlpha { get => lifeCycleDataComp_!.DelayDestroyAlpha; set => lifeCycleDataComp_!.DelayDestroyAlpha = value; }
    public EEffectCheckOption CheckOption { get => lifeCycleDataComp_!.CheckOption; set => lifeCycleDataComp_!.CheckOption = value; }
    public float AliveTime { get => lifeCycleDataComp_!.AliveTime; set => lifeCycleDataComp_!.AliveTime = value; }
    public float AliveTimeAfterDestroyed { get => lifeCycleDataComp_!.AliveTimeAfterDestroyed; set => lifeCycleDataComp_!.AliveTimeAfterDestroyed = value; }
}
