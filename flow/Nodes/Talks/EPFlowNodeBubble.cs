/*
 * Plays a list of bubbles on a timer, with no input from the player. OnEnter shows the first, and
 * OnTick counts down its time and asks ShowNext for the next. m_curIndex is the bubble on show, or
 * Done once the list has run out or a bubble was refused. Both ends finish the node, but after a
 * refusal OnLeave hands over null in place of endTran.
 */
using DAraz;
using Orvex;
using Orvex.ZGame;
using Tiderun;
using VeltEngine;
using Zproto;

namespace Weftwright.Logic;

/// <summary>Lets people of the scene speak one after the other, each in a bubble. The flow goes on by itself; where a speaker is missing it ends.</summary>
public partial class EPFlowNodeBubble
{
    const int Done = -1;

    int m_curIndex;
    float m_curWaitTime;
    bool m_isStopFlow;

    public override void OnEnter()
    {
        base.OnEnter();
        (m_curIndex, m_curWaitTime, m_isStopFlow) = (Done, 0, false);
        ShowNext();
        OnTick(0);
    }

    public override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        if (m_curIndex != Done)
        {
            // The wait is checked before it is counted down, and an overshoot is dropped: a wait
            // of 1 with ticks of 0.6 goes to 0.4, then to -0.2, and the third tick moves on.
            if (m_curWaitTime > 0)
            {
                m_curWaitTime -= deltaTime;
                return;
            }
            // Bubbles that take no time follow at once.
            while (ShowNext())
                if (m_curWaitTime > 0)
                    return;
        }
        SetToFinish();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        HandOver(m_isStopFlow ? null : bubbleRes?.endTran);
    }

    bool ShowNext()
    {
        var contents = bubbleRes?.contents;
        m_curIndex++;
        if (m_curIndex < (contents?.Count ?? 0) && ShowBubble(contents![m_curIndex]))
        {
            // waitTime is a pause on top of the bubble's own duration: time 2 and waitTime 0.5
            // make 2.5 seconds until the next.
            m_curWaitTime = contents[m_curIndex].waitTime + contents[m_curIndex].time;
            return true;
        }
        m_curIndex = Done;
        return false;
    }

    public bool ShowBubble(BubbleContentRes res)
    {
        if (res.npcUid == 0)
            return Refuse($"npcUid is 0 node.id:{Id}");
        if (ZEntityMgr.Instance.GetLevelEntity((int)EEntityType.EntNpc, res.npcUid, true) is not { } speaker)
            return Refuse($"npcUid not found node.id:{Id} npcUid:{res.npcUid}");
        GlobalBroker.GetPublisher<OnHudTalkEvent>().Publish(new(speaker, OnHudTalkData.Default with
        {
            Duration = res.time, TalkType = EHudTalkType.CharTalk, StringParam = EPFlowCallLuaBridge.Text(res.contentId, res.content),
        }));
        if (!string.IsNullOrEmpty(res.action))
            speaker.SetAttrAnimBase(AnimBaseData.Rent(res.action, -1, 0, false, false));
        return true;
    }

    bool Refuse(string reason)
    {
        ZDebug.LogError($"[{Time.FrameCount}]EPFlowNodeBubble.ShowBubble: {reason}");
        m_isStopFlow = true;
        return false;
    }
}
