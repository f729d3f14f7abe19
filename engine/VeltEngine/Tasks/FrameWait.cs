namespace VeltEngine;

/// <summary>A task that ends in a phase once enough frames or frame time have gone by.</summary>
sealed class FrameWait : TaskState<ValueTuple>
{
    // Frame times are sums of floats: a second of 50 steps may come out a hair short.
    const double Tolerance = 1e-5;

    int frame;
    double time;
    bool unscaled;
    FramePhase phase;

    public bool IsDue => FrameLoop.Frame >= frame && (unscaled ? Time.UnscaledNowDouble : Time.NowDouble) >= time;

    public static VeltTask ForFrames(int frames, FramePhase phase) => Start(FrameLoop.Frame + frames, double.MinValue, false, phase);

    public static VeltTask ForTime(double seconds, bool unscaled, FramePhase phase) =>
        Start(0, (unscaled ? Time.UnscaledNowDouble : Time.NowDouble) + seconds - Tolerance, unscaled, phase);

    public void End() => Succeed(default);

    static VeltTask Start(int frame, double time, bool unscaled, FramePhase phase)
    {
        var wait = TaskPool<FrameWait>.Rent();
        (wait.frame, wait.time, wait.unscaled, wait.phase) = (frame, time, unscaled, phase);
        var task = new VeltTask(wait, wait.Version, null);
        PhaseQueue.Of(phase).Add(wait);
        return task;
    }

    /// <summary>It may be over before another thread begins to await it, and still goes on in its phase.</summary>
    public override bool GoesOnHere => MainThread.IsCurrent;

    protected override void GoOn(Action next) => PhaseQueue.Of(phase).Add(next);

    protected override void Recycle() => TaskPool<FrameWait>.Return(this);
}
