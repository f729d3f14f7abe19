/*
 * Runs the cutscene from its start to its end. Play applies the camera and actor bindings and
 * starts the director, and DoUpdate and DoLateUpdate then move the models until the graph is done.
 * Pause and EndPause work as a pair through held, which keeps the camera's real priority, and
 * Play, Resume and Stop all end a pause. Stop puts the switched things back and, if asked, clears
 * the actors.
 */
using Orvex.ZAnim;
using VeltEngine;
using VeltEngine.Camrig;

namespace Orvex.ZGame.Timeline;

partial class TimelineController
{
    /// <summary>The last seconds are played in any case.</summary>
    const double Ending = 1;

    /// <summary>Goes before all cameras of the player.</summary>
    const int PausedPriority = 20;

    /// <summary>The camera that holds the picture of a pause, and how urgent it is otherwise.</summary>
    (CamrigCameraBase Camera, int Priority)? held;

    /// <param name="isRunning">it goes on from the new time</param>
    public void Play(float startTime, bool isRunning)
    {
        Phase = ETimelinePhase.Running;
        EndPause();
        SetCameraBind();
        Scenode.SetActive(true);
        Idle();
        if (!isRunning)
            director!.Stop();
        // Set after Stop and before Play, so that the director begins at startTime.
        director!.Time = startTime;
        director.Play();
        SetActorBind();
    }

    public void Pause()
    {
        if (!IsPlaying)
            return;
        // The right side is read first: a camera of priority 10 is stored with 10 and then gets
        // 20. Once one is held a further pause stores nothing, or 20 would be taken for its usual
        // priority.
        if (CameraManager.Instance.Brain?.ActiveVirtualCamera is { } camera && held == null)
            (held, camera.m_Priority) = ((camera, camera.m_Priority), PausedPriority);
        // Only actors marked with PauseKinetor freeze, and the others move on during the pause.
        foreach (var actor in actorModelDict_.Values)
            if (actor is { PauseKinetor: true, ZAnimController: { } body } && body)
                body.PauseGraph = true;
        director!.Pause();
    }

    public void Resume()
    {
        if (!IsPaused || !IsGraphValid)
            return;
        EndPause();
        director!.Resume();
    }

    /// <summary>Goes to the end, which is still played.</summary>
    public void Skip()
    {
        // At 15 of 60 seconds SkipTime is 15, SkipPercent is 25 and the time becomes 59. Within
        // the last second nothing happens, so cutscenes of a second or less can't be skipped, and
        // a duration of 0 never gets to the division.
        if (!IsGraphValid || director is not { } played || played.Time >= played.Duration - Ending)
            return;
        (IsSkiped, SkipTime, SkipPercent) = (true, played.Time, (int)(played.Time / played.Duration * 100));
        played.Time = played.Duration - Ending;
        Resume();
    }

    public void Stop(bool needClearActors)
    {
        Phase = ETimelinePhase.Finished;
        // Positions are recorded before the director stops and the bindings are reset, while the
        // actors still stand where the cutscene left them.
        foreach (var actor in actorModelDict_.Values)
            actor.RecordStopPos();
        EndPause();
        director?.Stop();
        foreach (var (thing, wasActive) in switchedThings)
            if (thing)
                thing.SetActive(wasActive);
        ResetActorBind();
        // Without clearing, isReady and the actors stay as they are.
        if (!needClearActors)
            return;
        ClearActors();
        isReady = false;
    }

    public void DoUpdate(float deltaTime)
    {
        if (!IsRunning)
            return;
        foreach (var actor in actorModelDict_.Values)
            if (actor is { ActorType: EActorType.DialogueModel, Model: { IsManualUpdate: true } model })
                model.Update(deltaTime);
    }

    /// <returns>whether the cutscene has come to its end, and is gone</returns>
    public bool DoLateUpdate(float deltaTime)
    {
        if (!IsRunning)
            return false;
        // Compares with the frame before, so only a change counts as the end: a graph that has
        // never been valid doesn't finish the cutscene.
        if (prevGraphValid_ && !IsGraphValid || !prevGraphDone_ && IsGraphDone)
        {
            CutsceneManager.Instance.Complete(id);
            return true;
        }
        // Manually updated models that are not of the stage are finished here, and the clone below
        // in any case.
        foreach (var actor in actorModelDict_.Values)
            if (actor is { IsOfStage: false, Model: { IsManualUpdate: true } model })
                Finish(model, deltaTime);
        if (playerCloneModel_ is { } clone)
            Finish(clone, deltaTime);
        // Comes after the models' late update, so that handles, camera and reference actor work
        // with the bodies of this frame.
        foreach (var handle in handleBindDataDict_.Values)
            handle.SyncTransform();
        HandOverCamera();
        SyncReferenceActor();
        (prevGraphValid_, prevGraphDone_) = (IsGraphValid, IsGraphDone);
        return false;
    }

    static void Finish(ZModel model, float deltaTime)
    {
        model.PostUpdate(deltaTime);
        model.LateUpdate(deltaTime);
        // Tracks move the body itself.
        if (model.ModelGoComp is { } body)
            model.ShadowComp?.SetPositionAndRotation(body.Position, body.Rotation);
    }

    void EndPause()
    {
        // A camera destroyed during the pause is passed over, but held is still emptied for the
        // next one.
        if (held is { Camera: var camera, Priority: var priority } && camera)
            camera.m_Priority = priority;
        held = null;
        foreach (var actor in actorModelDict_.Values)
            if (actor is { PauseKinetor: true, ZAnimController: { } body } && body)
                body.PauseGraph = false;
    }

    /// <summary>Between their clips people stand about, unless they were told what to do.</summary>
    void Idle()
    {
        foreach (var actor in actorModelDict_.Values)
        {
            // Other kinds of model have no part in the human idle clips.
            if (actor.Model is not { ModelType: EModelType.EHuman or EModelType.ENpc or EModelType.EWpNpc } model)
                continue;
            // The face is set back only when no emote is running, and the body only when no clips
            // have been named for it.
            if (model.GetAttrEmoteInfoEmoteId() == 0)
                model.AnimHeadComp?.RefreshBaseTpl().Forget();
            if (model.GetAttr<AnimBaseData>(EAttrModelType.EModelAnimOverrideByName) is not { clipNames.Count: > 0 })
                Idle(model);
        }
        if (playerCloneModel_ is { } clone)
            Idle(clone);
    }

    static void Idle(ZModel model)
    {
        // All genders but EM get the female clip. LoadIdle has loaded both beforehand.
        model.SetAttr(EAttrModelType.EModelAnimOverrideByName, AnimBaseData.Rent(model.ModelGender == EModelGender.EM ? MaleIdle : FemaleIdle, EAnimBase.EIdle, 0));
        model.CheckAttrChanged();
    }
}
