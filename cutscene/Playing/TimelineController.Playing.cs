using VeltEngine.Timeline;

namespace Orvex.ZGame.Timeline;

partial class TimelineController
{
    /// <summary>The last seconds are played in any case.</summary>
    const double Ending = 1;

    /// <param name="isRunning">it goes on from the new time</param>
    public void Play(float startTime, bool isRunning)
    {
        Phase = ETimelinePhase.Running;
        Scenode.SetActive(true);
        if (!isRunning)
            director!.Stop();
        director!.Time = startTime;
        director.Play();
    }

    public void Pause()
    {
        if (IsPlaying)
            director!.Pause();
    }

    public void Resume()
    {
        if (IsPaused && IsGraphValid)
            director!.Resume();
    }

    /// <summary>Goes to the end, which is still played.</summary>
    public void Skip()
    {
        if (!IsGraphValid || director is not { } played || played.Time >= played.Duration - Ending)
            return;
        (IsSkiped, SkipTime, SkipPercent) = (true, played.Time, (int)(played.Time / played.Duration * 100));
        played.Time = played.Duration - Ending;
        if (IsPaused)
            played.Resume();
    }

    public void Stop(bool needClearActors)
    {
        Phase = ETimelinePhase.Finished;
        director?.Stop();
    }

    public void StopCameraFollow() { }

    public void DoUpdate(float deltaTime) { }

    /// <returns>whether the cutscene has come to its end, and is gone</returns>
    public bool DoLateUpdate(float deltaTime)
    {
        if (!IsRunning)
            return false;
        if (prevGraphValid_ && !IsGraphValid || !prevGraphDone_ && IsGraphDone)
        {
            CutsceneManager.Instance.Complete(id);
            return true;
        }
        (prevGraphValid_, prevGraphDone_) = (IsGraphValid, IsGraphDone);
        return false;
    }
}
