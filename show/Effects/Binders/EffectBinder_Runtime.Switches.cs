/*
 * Starts, stops and restarts the running parts of an effect: particle systems, graphs, timeline
 * and trails. switchEffect drives them all and is called when the object is enabled or disabled.
 * While there is a timeline, the switches for particle systems return early, and the graphs with
 * them, because they are reached only through doSwitchParticleSystem. Starting a system may lower
 * its particle maximum; the old number waits in limits_ until ForgetLimits puts it back.
 */
using Orvex.Utility.Quality;
using VeltEngine;

namespace Orvex.ZEffect;

partial class EffectBinder_Runtime
{
    /// <summary>How many particles each system had before quality limited them.</summary>
    int[]? limits_;

    public void switchEffect(bool isActive)
    {
        SwitchParticleSystem(isActive, true);
        switchDirector(isActive);
        switchTrail(isActive);
    }

    /// <param name="isClear">Also those that are out go when it stops.</param>
    public void SwitchParticleSystem(bool isPlay, bool isClear)
    {
        if (director_)
            return;
        for (var grade = 0; grade < gradePsCount_.Length; grade++)
            doSwitchParticleSystem(grade, isPlay, isClear);
    }

    /// <summary>Trails end, and particles begin anew.</summary>
    public void ClearRenderResidue()
    {
        // A restart would throw away the moment at which a paused effect was frozen.
        if (isPaused_)
            return;
        foreach (var renderer in rendererList_)
            (renderer as TrailRenderer)?.Clear();
        foreach (var system in gradePs_)
            if (system is { IsPlaying: true } && system)
            {
                system.Stop(false, true);
                system.Play(false);
            }
    }

    void switchParticleSystemByGrade(int gradeIndex, bool isPlay)
    {
        if (!director_)
            doSwitchParticleSystem(gradeIndex, isPlay, true);
    }

    void doSwitchParticleSystem(int grade, bool isPlay, bool isClear)
    {
        if (grade < 0 || grade >= gradePsCount_.Length)
            return;
        var end = Math.Min(gradePsCount_[grade], gradePs_.Length);
        // The counts are running ends, not sizes: with {2, 5}, grade 0 covers places 0 and 1, and
        // grade 1 covers 2 to 4. An end beyond the array is cut to its length.
        for (var i = grade == 0 ? 0 : gradePsCount_[grade - 1]; i < end; i++)
        {
            if (gradePs_[i] is not { } system || !system)
                continue;
            // && binds before ||, so a system held by playerOnly_ is stopped even on a call to
            // play, unless the effect belongs to the player.
            if (!isPlay || !isBelongPlayer_ && playerOnly_?.Holds(system.Transform) == true)
                system.Stop(false, isClear);
            else if (!isPaused_)
            {
                Limit(i);
                system.Play(false);
            }
        }
        visualEffect_?.DoSwitchParticleSystem(grade, isPlay);
    }

    void Limit(int place)
    {
        var limit = QualityGradeSetting.MaxParticleCount;
        // With a limit of 100, a system of 500 gets 500 noted and runs with 100. One of 80 is left
        // alone and its place stays 0, which ForgetLimits takes as nothing to put back. A limit of
        // 0 or less caps nothing.
        if (limit <= 0 || gradePs_[place]!.MaxParticles <= limit)
            return;
        limits_ ??= new int[gradePs_.Length];
        limits_[place] = gradePs_[place]!.MaxParticles;
        gradePs_[place]!.MaxParticles = limit;
    }

    void ForgetLimits()
    {
        // With no limits noted the length is null, the comparison is false and the loop does not
        // run.
        for (var i = 0; i < limits_?.Length; i++)
            if (limits_[i] > 0 && gradePs_[i])
                gradePs_[i]!.MaxParticles = limits_[i];
        limits_ = null;
    }

    void switchDirector(bool isPlay) => SeekDirector(0, isPlay && !isPaused_);

    /// <summary>Shows a moment of the timeline at once, and goes on from there or stays.</summary>
    void SeekDirector(float time, bool isPlay)
    {
        if (director_ is not { } director || !director)
            return;
        // Only what plays can show a moment.
        director.Play();
        SetDirectorSpeed();
        director.Time = time;
        director.Evaluate();
        // Stopping is therefore a seek to 0 that ends in a pause, so the first moment has been
        // evaluated.
        if (!isPlay)
            director.Pause();
    }

    void SetDirectorSpeed()
    {
        if (director_!.Graph.IsValid() && director_.Graph.Root(0) is var root && root.IsValid())
            root.Speed = speed_;
    }

    void switchTrail(bool isPlay)
    {
        foreach (var renderer in rendererList_)
            if (renderer is TrailRenderer trail && trail)
            {
                // Cleared before it is disabled, so that no old stretch shows when it is enabled
                // again.
                if (!isPlay)
                    trail.Clear();
                trail.Enabled = isPlay;
            }
    }
}
