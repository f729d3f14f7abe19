/*
 * Plays the lines in order, each over its own looping cutscene, and leaves by endTran.
 * LoadCurrentCutscene moves m_curIndex forward to a line with text or voice and stops there.
 * OnClick leads on from a text, OnTick from a voice that has ended. When the lines run out or a
 * cutscene cannot be loaded, m_isEnd is set; OnTick turns that into the finish, and OnLeave tidies
 * up and hands over. If answers come next, the last text ends through OnUIShowEnd instead of a
 * click.
 */
using DAraz;
using VeltEngine;
using VeltEngine.Timeline;
using Weftwright.Event;

namespace Weftwright.Logic;

/// <summary>A talk in which each line has a picture of its own: a cutscene that goes round while people act in it. A click leads on.</summary>
public partial class EPFlowNodeCutDialogue
{
    /// <summary>Seconds in which the bodies come to rest.</summary>
    const float SwingDelay = 2;

    Action? onClick, onUIShowEnd;
    ZCancelSource? m_zCancelSource;
    int m_curIndex;
    float m_openDynamicTimer;
    bool m_isEnd, m_needCloseDialgoue;

    /// <summary>The text of the line stands there; clicks before that are for nobody.</summary>
    bool isLineOpen;

    /// <summary>A picture without a text stays until its voice has ended, which a click can bring about.</summary>
    bool isListening;

    /// <summary>Grows with each enter and leave, so that a load knows whether it is still waited for.</summary>
    int turn;

    List<CutDialogueContentRes> Lines => cutDialogueRes?.contents ?? [];

    /// <summary>
    /// True on the last line when answers follow, as at index 2 of 3; OnClick then does not lead on
    /// from its text.
    /// </summary>
    bool AreAnswersNext => m_curIndex >= Lines.Count - 1 && cutDialogueRes?.endTran?.nextNode is EPFlowNodeDialogueOption;

    /// <summary>What cannot be played is reported when its turn comes.</summary>
    public override async VeltTask PreloadRes(EPFlow flow, ZCancelSource cancelSource)
    {
        foreach (var line in Lines)
            CutSpeakers.Expect(flow, line.speakerList);
        foreach (var line in Lines)
        {
            if (line.cutsceneId != 0)
                await flow.LoadTimelineTmplet(line.cutsceneId, cancelSource, isPreload: true);
            await CutSpeakers.Load(flow, line.speakerList, cancelSource);
        }
    }

    public override void OnEnter()
    {
        base.OnEnter();
        (m_curIndex, m_openDynamicTimer, m_isEnd, isLineOpen, isListening) = (0, 0, false, false, false);
        // A following talk, answer node or evaluator finds the timeline and window still up; for
        // any other exit, or none, OnLeave closes them.
        m_needCloseDialgoue = cutDialogueRes?.endTran?.nextNode is not (EPFlowNodeCutDialogue or EPFlowNodeDialogueOption or EPFlowNodeEvaluator);
        // The delegates are made once and kept, since OnLeave must unregister the same ones.
        EPFlowCommonEventMgr.Instance.Register(EPFlowCommonEventType.TalkDialogClick, onClick ??= OnClick);
        EPFlowCommonEventMgr.Instance.Register(EPFlowCommonEventType.TalkDialogUIShowEnd, onUIShowEnd ??= OnUIShowEnd);
        m_zCancelSource = ZCancelSource.Rent();
        LoadCurrentCutscene(++turn).Forget();
        // With no line to play, the load runs through without waiting and has already set m_isEnd
        // here.
        if (!m_isEnd)
            EPFlowCallLuaBridge.SetNodeIsAllowSkip(nodeRes!.skipTarget != -1);
    }

    public override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        if (m_isEnd)
            SetToFinish();
        if (isListening && !flow.IsPlayingVoice)
        {
            isListening = false;
            m_curIndex++;
            LoadCurrentCutscene(turn).Forget();
        }
        if (m_openDynamicTimer <= 0)
            return;
        m_openDynamicTimer -= deltaTime;
        // With ticks of 0.5 the 2 seconds run out on the fourth. If the talk closed with a mere
        // picture, the index is already past the last line.
        if (m_openDynamicTimer <= 0 && m_curIndex < Lines.Count)
        {
            CutSpeakers.Swing(flow, Lines[m_curIndex].speakerList);
            flow.StopCutDialogueCameraFollow();
        }
    }

    public override void OnListenerBreak() => m_needCloseDialgoue = true;

    public override void OnLeave()
    {
        turn++;
        var isOver = m_needCloseDialgoue || flow.IsStopping;
        if (isOver)
        {
            flow.StopCutDialogueTimeline();
            EPFlowCallLuaBridge.CloseCommonTalkDialogUI();
        }
        EPFlowCommonEventMgr.Instance.Unregister(EPFlowCommonEventType.TalkDialogClick, onClick!);
        EPFlowCommonEventMgr.Instance.Unregister(EPFlowCommonEventType.TalkDialogUIShowEnd, onUIShowEnd!);
        base.OnLeave();
        ZCancelSource.Return(ref m_zCancelSource);
        var speaksOn = !isOver && flow.IsPlayingVoice && cutDialogueRes?.endTran?.nextNode is EPFlowNodeDialogueOption;
        if (!speaksOn)
            flow.StopVoice();
        // HandOver gives this node up, and Forget clears its flow, so a local keeps it for the
        // voice. The answers are the running node only after HandOver.
        var flowOfVoice = flow;
        HandOver(cutDialogueRes?.endTran);
        if (speaksOn && flowOfVoice.GetRunningNode() is { } answers)
            answers.onLeave = flowOfVoice.StopVoice;
    }

    // A line without a text is only a picture, which the next one follows. One without a cutscene ends the talk.
    async VeltTask LoadCurrentCutscene(int turn)
    {
        for (isLineOpen = false; m_curIndex < Lines.Count && Lines[m_curIndex] is { cutsceneId: not 0 } line; m_curIndex++)
        {
            Scenode? go = null;
            var isOther = false;
            try
            {
                await CutSpeakers.Load(flow, line.speakerList, m_zCancelSource!);
                if (turn == this.turn)
                {
                    isOther = flow.NeedForceReload(line.cutsceneId, line.speakerList);
                    go = await flow.LoadTimelineTmplet(line.cutsceneId, m_zCancelSource!, controller => CutSpeakers.Bind(flow, controller, line.cutscenePos, line.cutsceneRot, line.speakerList), isForce: isOther);
                }
            }
            catch (ZCancelException)
            {
            }
            // The node may have been left or entered again during a wait, so this comes before any
            // further use of its state. A load cancelled within the same turn goes on with go null
            // and ends the talk.
            if (turn != this.turn)
                return;
            if (!go || go!.GetComponentInChildren<TimelineDirector>(true) is not { } director)
                break;
            director.Wrap = DirectorWrap.Loop;
            CutSpeakers.Play(flow, line.cutsceneId, isOther, line.speakerList);
            m_openDynamicTimer = SwingDelay;
            if (line.content == null)
                continue;
            isLineOpen = !string.IsNullOrEmpty(EPFlowCallLuaBridge.Text(line.content.contentId, line.content.content));
            isListening = !isLineOpen && !string.IsNullOrEmpty(line.content.sonvex);
            // With neither text nor voice there is nothing to wait for, so the line passes like a
            // plain picture.
            if (!isLineOpen && !isListening)
                continue;
            CutSpeakers.Speak(flow, line);
            using var work = flow.Work();
            EPFlowCallLuaBridge.OpenCommonTalkDialogUI(line.content, true, flow);
            return;
        }
        m_isEnd = true;
    }

    void OnClick()
    {
        if (isListening)
            flow.StopVoice();
        if (!isLineOpen || AreAnswersNext)
            return;
        using var work = flow.Work();
        RunActions();
        // An action may have ended the node or led the flow elsewhere; then no further line may be
        // loaded.
        if (status != EPFlowStatus.Running)
            return;
        // Otherwise the old countdown could swing the speakers of the next line while it is still
        // loading.
        m_openDynamicTimer = 0;
        m_curIndex++;
        LoadCurrentCutscene(turn).Forget();
    }

    void OnUIShowEnd()
    {
        // Only a text before answers ends here; m_isEnd keeps a repeated event from running its
        // actions twice.
        if (!isLineOpen || m_isEnd || !AreAnswersNext)
            return;
        using var work = flow.Work();
        RunActions();
        m_isEnd = true;
    }

    void RunActions()
    {
        foreach (var action in Lines[m_curIndex].content?.actions ?? [])
            RunOnce(action as EPFlowAction);
    }
}
