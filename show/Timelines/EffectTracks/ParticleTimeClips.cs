/*
 * Keeps a particle system at the time of its clip, although it plays by itself. Init finds the
 * system and caps its particles; after that CanUpdate checks that it can be seen, and OnUpdate
 * compares its time with the clip's. A small difference is left alone, a lag is simulated onward,
 * and a system that is too far ahead, or whose clip went back, starts anew.
 */
using DAraz;
using Orvex.Utility;
using Orvex.Utility.Quality;
using VeltEngine;
using VeltEngine.Timeline;

namespace QJX.TimeLine;

// Clips that keep a particle system in step with the timeline.

public sealed class QJXEffect_ParticleTimeLineTrack : TrackAsset;

public sealed class QJXEffect_ParticleTimeAsset : QJXPlayableAsset<QJXEffect_ParticleTimeBehaviour>
{
    public QJXEffect_ParticleTimeBehaviour particleSystemParms = new();

    public override ClipCaps Caps => ClipCaps.Extrapolation;

    private protected override QJXEffect_ParticleTimeBehaviour Template => particleSystemParms;
}

[Serializable]
public sealed class QJXEffect_ParticleTimeBehaviour : TrackedBehaviour
{
    /// <summary>
    /// Unset is greater than a clip's time, so the test for a clip that went back also succeeds on
    /// the first update and forces a fresh start.
    /// </summary>
    const float Unset = float.MaxValue, Frame = 1 / 30f;

    ParticleSystem? particleSystem_;
    float lastPlayableTime_ = Unset, skipped;

    public override void OnBehaviourPause(Playable p, FrameInfo f)
    {
        lastPlayableTime_ = Unset;
        // An effect that is held at a moment keeps what it shows.
        if (particleSystem_ is { } particles && particles && Owner?.GetComponent<TimelineDirector>() is not { State: DirectorState.Paused })
            particles.Clear();
    }

    private protected override void Init(object? playerData)
    {
        particleSystem_ = Find<ParticleSystem>(playerData);
        // The limit only lowers, and 0 or less means none: under a limit of 200 a system of 500
        // gets 200, one of 100 keeps 100.
        if (particleSystem_ != null)
            particleSystem_.MaxParticles = Math.Min(particleSystem_.MaxParticles, QualityGradeSetting.MaxParticleCount is > 0 and var limit ? limit : int.MaxValue);
        else if (playerData != null)
            ZDebug.LogError("{0} -> 没有绑定粒子系统", Owner?.Name);
    }

    private protected override bool CanUpdate()
    {
        if (particleSystem_ is { } particles && particles && particles.Scenode.ActiveInHierarchy && particles.Scenode.Layer != ZLayerUtils.LAYER_INVISIBLE)
            return true;
        // A hidden system is not followed, so it has to start anew once it shows again.
        lastPlayableTime_ = Unset;
        return false;
    }

    private protected override void Clear() => (particleSystem_, lastPlayableTime_, skipped) = (null, Unset, 0);

    private protected override void OnUpdate(float currentTime, float deltaTime, float duration)
    {
        // In a halt they stand still too.
        if (Owner?.GetComponent<TimelineDirector>() is { Graph: var graph } && graph.Root(0) is var root && root.IsValid())
            particleSystem_!.SimulationSpeed = (float)root.Speed;
        // Standalone allows at most a 30th of a second, other platforms at least that. With a
        // smoothed step of 0.01 this is 0.02 against 0.033.
        var tolerance = QualityGradeSetting.CurrentPlatform == EQualityPlatform.Standalone ? Math.Min(2 * Time.SmoothDeltaTime, Frame) : Math.Max(2 * Time.SmoothDeltaTime, Frame);
        // It runs by itself, once its delay is over: only who is far from the clip is led there.
        var behind = Math.Max(0, currentTime - skipped - particleSystem_!.Delay) - particleSystem_.Time;
        if (lastPlayableTime_ > currentTime || behind < -tolerance)
        {
            // What SeenPart cuts off is remembered, because the system's own time lacks it in
            // later comparisons.
            skipped = currentTime - SeenPart(currentTime);
            Simulate(currentTime - skipped, true);
        }
        else if (behind > tolerance && particleSystem_.IsPlaying)
            Simulate(behind, false);
        lastPlayableTime_ = currentTime;
    }

    /// <summary>A shorter time that leaves the same particles: those that are gone by now need not be let out.</summary>
    float SeenPart(float time)
    {
        var (particles, length) = (particleSystem_!, particleSystem_!.Duration);
        var rest = particles.Delay + particles.StartLifetime.Max + length;
        if (time <= rest || length <= 0)
            return time;
        // Whole rounds are cut, so the place within the loop stays. With rest 8 and length 5, time
        // 20 becomes 20 - 2 * 5 = 10; without looping it becomes 8.
        return particles.Looping ? time - MathF.Floor((time - rest) / length) * length : rest;
    }

    void Simulate(float time, bool restart)
    {
        var particles = particleSystem_!;
        // Read before the steps, so that a system that was halted stays so and another plays on.
        var wasPaused = particles.IsPaused;
        // This stands apart from the loop, which runs no step for a time of 0.
        if (restart)
            particles.Simulate(0, false);
        for (var left = time; left > 0; left -= Time.LongestStep)
            particles.Simulate(Math.Min(left, Time.LongestStep), false, false);
        if (!wasPaused)
            particles.Play(false);
    }
}
