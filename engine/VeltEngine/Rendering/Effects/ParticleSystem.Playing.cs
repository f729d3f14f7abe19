/*
 * Starts, stops and steps systems. Active systems stand in a static list that AdvanceAll walks
 * once a frame; each knows its own index there, so it can leave without a search. Play, Stop,
 * Pause and Clear go through ForAll, which acts on this system alone or on a rented list of those
 * below it too.
 */
namespace VeltEngine;

public sealed partial class ParticleSystem
{
    const float SoughtStep = 1 / 60f;
    const uint SoughtSeed = 1000;

    static readonly List<ParticleSystem> active = [];
    static readonly Stack<List<ParticleSystem>> scratch = new();

    int number = -1;

    /// <summary>Begins anew unless it plays already; one that is paused goes on.</summary>
    public void Play(bool children = true) => ForAll(children, static system =>
    {
        // A paused system skips Begin, so its clock and random state go on from where they stood.
        if (system.IsPlaying && !system.IsPaused)
            return;
        if (!system.IsPaused)
            system.Begin((uint)EngineRandom.Range(1, int.MaxValue));
        (system.IsPlaying, system.IsPaused) = (true, false);
    });

    /// <summary>No more come; those that are out live on unless they are cleared.</summary>
    public void Stop(bool children = true, bool clear = false)
    {
        ForAll(children, static system => system.IsPlaying = system.IsPaused = false);
        if (clear)
            Clear(children);
    }

    public void Pause(bool children = true) => ForAll(children, static system => system.IsPaused = true);

    public void Clear(bool children = true) => ForAll(children, static system => system.count = 0);

    /// <summary>Goes so far ahead and pauses there. From the start the same time always gives the same particles.</summary>
    public void Simulate(float seconds, bool children = true, bool restart = true)
    {
        var all = Rent(children);
        foreach (var system in all)
        {
            if (restart)
            {
                system.count = 0;
                system.Begin(SoughtSeed);
            }
            // Advance lets particles out only while this is set. Emit may unset it when the time
            // is over, so it is set again after the steps.
            system.IsPlaying = true;
            // Fixed steps make the result repeatable: 0.04 seconds are two steps of 1/60 and a
            // rest of about 0.007.
            var left = seconds;
            for (; left > SoughtStep; left -= SoughtStep)
                system.Advance(SoughtStep);
            if (left > 0)
                system.Advance(left);
            (system.IsPlaying, system.IsPaused) = (true, true);
        }
        Return(all);
    }

    /// <summary>Memory of systems that rest is given back.</summary>
    public static void TrimMemory()
    {
        // An empty array is enough to go on with, as Emit makes it grow again when needed.
        foreach (var system in active)
            if (system.count == 0)
                system.particles = [];
    }

    /// <summary>Once a frame, after everything has found its place.</summary>
    internal static void AdvanceAll()
    {
        var seconds = VeltEngine.Time.DeltaTime;
        // A stopped system is still advanced until its last particle is gone.
        for (var i = 0; i < active.Count; i++)
            if (active[i] is { IsPaused: false } system && (system.IsPlaying || system.count > 0))
                system.Advance(seconds * system.simulationSpeed_);
    }

    internal override void NodeActivated()
    {
        number = active.Count;
        active.Add(this);
        if (playOnAwake_)
            Play(false);
    }

    internal override void NodeDeactivated()
    {
        if (number < 0)
            return;
        Stop(false, true);
        var last = active[^1];
        // The last system takes the gap and its number. This may be the system itself, so its own
        // number is reset only afterwards.
        active[last.number = number] = last;
        active.RemoveAt(active.Count - 1);
        number = -1;
    }

    void ForAll(bool children, Action<ParticleSystem> action)
    {
        if (!children)
        {
            action(this);
            return;
        }
        var all = Rent(true);
        foreach (var system in all)
            action(system);
        Return(all);
    }

    List<ParticleSystem> Rent(bool children)
    {
        var all = scratch.TryPop(out var list) ? list : [];
        if (children)
            GetComponentsInChildren(true, all);
        else
            all.Add(this);
        return all;
    }

    static void Return(List<ParticleSystem> all)
    {
        // Emptied before it is put back, so that a resting list keeps no system alive and the next
        // user finds it empty.
        all.Clear();
        scratch.Push(all);
    }
}
