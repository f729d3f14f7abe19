/*
 * Loads, plays and stops the cutscenes before and after the lines. PlayEntrance loads the first;
 * FollowEntrance watches it each tick, pauses it at the set point and calls StartTalk. When the
 * lines are over EndTalk loads the exit, CloseTalk shuts the window if the talk ends here, and
 * PlayExit plays what was loaded. Each load carries the turn it began in, and its result is
 * dropped if the turn has changed since.
 */
using DAraz;
using Orvex.ZGame.Timeline;
using VeltEngine;
using VeltEngine.Timeline;
using Weftwright.Event;

namespace Weftwright.Logic;

// The cutscene before the lines rests behind them. Where one cannot be played the talk goes on without.
partial class EPFlowNodeModelDialogue
{
    const float NotPaused = -1;

    /// <summary>Who skips the lines as soon as they begin does not see their picture any more.</summary>
    const float PausedPictureGoes = 0.2f;

    Action? onTalkEnded;
    /// <summary>
    /// While m_enterDirector is set the entrance has not reached its pause; FollowEntrance clears
    /// it there.
    /// </summary>
    TimelineDirector? m_enterDirector, m_exitDirector;
    bool isExitPlaying;

    /// <summary>Seconds since the first cutscene made room for the lines.</summary>
    float linesAge;

    /// <summary>What cannot be played is reported when its turn comes.</summary>
    public override async VeltTask PreloadRes(EPFlow flow, ZCancelSource cancelSource)
    {
        if (dialogueRes is not { } res)
            return;
        var staged = res is { enterCutscene: not 0, isEnterCutTemplate: true } ? res.enterCutTemplate?.speakerList : null;
        CutSpeakers.Expect(flow, staged);
        // Which of the two clips a speaker needs is not decided here, so both are queued.
        foreach (var line in res.contents ?? [])
            foreach (var speaker in line.speakerList ?? [])
                foreach (var clip in (ReadOnlySpan<string?>)[speaker.idleAnimation, speaker.maleIdleAnimation])
                    if (!string.IsNullOrEmpty(clip))
                        flow.AddPreloadAnim(clip);
        foreach (var cutscene in (int[])[res.enterCutscene, res.exitCutscene])
            if (cutscene != 0)
                await flow.LoadTimelineTmplet(cutscene, cancelSource, isPreload: true);
        await CutSpeakers.Load(flow, staged, cancelSource);
    }

    async VeltTask PlayEntrance(int turn)
    {
        var stage = dialogueRes!.isEnterCutTemplate ? dialogueRes.enterCutTemplate : null;
        // Set in the load callback, which runs after the speakers are loaded, and read again when
        // the cutscene is played.
        var isOther = false;
        var go = await Load(turn, source => CutSpeakers.Load(flow, stage?.speakerList, source), source =>
        {
            isOther = flow.NeedForceReload(dialogueRes.enterCutscene, stage?.speakerList);
            return flow.LoadTimelineTmplet(dialogueRes.enterCutscene, source, stage == null ? null : controller => CutSpeakers.Bind(flow, controller, stage.cutscenePos, stage.cutsceneRot, stage.speakerList), isForce: isOther);
        });
        if (turn != this.turn)
            return;
        using var work = flow.Work();
        m_enterDirector = Prepare(go);
        // Without a director there is nothing to follow, so the lines start at once.
        if (m_enterDirector is null)
            StartTalk();
        else if (stage != null)
            CutSpeakers.Play(flow, dialogueRes.enterCutscene, isOther, stage.speakerList);
        else
            flow.PlayCutscene(dialogueRes.enterCutscene, 0);
    }

    void FollowEntrance(float deltaTime)
    {
        if (linesAge >= 0)
            linesAge += deltaTime;
        // Goes on when the point is reached, but also when the director is gone or no longer
        // playing, as the lines would otherwise never start. With a ratio of 0.8 and a Duration of
        // 5 they begin at 4 seconds.
        if (m_enterDirector is not { } director || director && director.State == DirectorState.Playing && director.Time < dialogueRes!.cutExitTimeRatio * director.Duration)
            return;
        m_enterDirector = null;
        linesAge = 0;
        CutsceneManager.Instance.Pause(dialogueRes!.enterCutscene);
        StartTalk();
    }

    void EndTalk()
    {
        // Set before the load, so that clicks during it are ignored.
        isEnding = true;
        if (dialogueRes!.exitCutscene != 0)
            PrepareExit(turn).Forget();
        else
            CloseTalk();
    }

    async VeltTask PrepareExit(int turn)
    {
        // For an exit that plays, this callback sets m_playAllEnd; FollowExit only asks for the
        // stop. The turn check keeps a late callback from ending a node that has been entered
        // again.
        var go = await Load(turn, null, source => flow.LoadTimelineTmplet(dialogueRes!.exitCutscene, source, onStop: () =>
        {
            if (turn == this.turn)
                (isExitPlaying, m_playAllEnd) = (false, true);
        }));
        if (turn != this.turn)
            return;
        using var work = flow.Work();
        m_exitDirector = Prepare(go);
        CloseTalk();
    }

    // The window stays open for the lines and answers that follow.
    void CloseTalk()
    {
        if (IsLastOfTalk)
        {
            // The screen may answer at once.
            EPFlowCommonEventMgr.Instance.Register(EPFlowCommonEventType.ModelDialogueEnded, onTalkEnded ??= OnTalkClosed);
            EPFlowCallLuaBridge.EndAllTalk(false);
        }
        else
            PlayExit();
    }

    void OnTalkClosed()
    {
        EPFlowCommonEventMgr.Instance.Unregister(EPFlowCommonEventType.ModelDialogueEnded, onTalkEnded!);
        using var work = flow.Work();
        if (m_exitDirector is null)
            flow.StopPausedCutscenes();
        PlayExit();
    }

    void PlayExit()
    {
        if (m_exitDirector is { } director && director)
        {
            // A cutEnterTimeRatio of 0.25 and a Duration of 8 give 2 here.
            flow.PlayCutscene(dialogueRes!.exitCutscene, (float)(dialogueRes.cutEnterTimeRatio * director.Duration));
            isExitPlaying = true;
        }
        else
            m_playAllEnd = true;
    }

    void FollowExit()
    {
        // Prepare makes the director hold its last picture, so the end is found by comparing its
        // time with Duration.
        if (!isExitPlaying || m_exitDirector is { } director && director && director.State == DirectorState.Playing && director.Time < director.Duration)
            return;
        flow.StopCutscene(dialogueRes!.exitCutscene);
    }

    void LeaveCutscenes()
    {
        // Once paused, the entrance is stopped only while the lines are young: a linesAge of 0.15
        // stops it, 0.5 leaves it.
        if (m_enterDirector is not null || linesAge is >= 0 and <= PausedPictureGoes)
            flow.StopCutscene(dialogueRes!.enterCutscene);
        if (isExitPlaying)
            flow.StopCutscene(dialogueRes!.exitCutscene);
        (m_enterDirector, m_exitDirector, isExitPlaying) = (null, null, false);
    }

    async VeltTask<Scenode?> Load(int turn, Func<ZCancelSource, VeltTask>? loadSpeakers, Func<ZCancelSource, VeltTask<Scenode?>> load)
    {
        try
        {
            ZCancelSource.Return(ref m_zCancelSource);
            var source = m_zCancelSource = ZCancelSource.Rent();
            if (loadSpeakers != null)
                await loadSpeakers(source);
            // A changed turn, a cancelled load and a load without result all give null, so callers
            // compare the turn before they take null for a missing cutscene.
            return turn == this.turn ? await load(source) : null;
        }
        catch (ZCancelException)
        {
            return null;
        }
    }

    /// <summary>Its last picture stays.</summary>
    static TimelineDirector? Prepare(Scenode? go)
    {
        var director = go ? go!.GetComponentInChildren<TimelineDirector>(true) : null;
        if (director is not null)
            director.Wrap = DirectorWrap.Hold;
        return director;
    }
}
