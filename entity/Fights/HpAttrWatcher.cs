/*
 * Publishes health changes of hosts from the server, except that a boss drives the music instead;
 * both kinds also publish a ConditionEvent. FollowWithMusic chooses the stage, and Enter records
 * it and passes it to the audio manager. OnDestroy returns to stage 0 if another was playing.
 */
using Orvex.Util;
using Orvex.ZAdare;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Tells of health that others lose or win. The music follows that of a boss.</summary>
public sealed class HpAttrWatcher : ZEntityAttrWatcher
{
    const string MusicStage = "boss_stage";
    const int Won = 3;
    const double SecondStageTime = 15;

    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrHp), ZAttrCreator.ToIndex(EAttrType.AttrMaxHp), ZAttrCreator.ToIndex(EAttrType.AttrCombatState)];

    int musicStage_;
    double stageBeganAt_;

    protected internal override bool IsValid => Host.SourceType == EEntitySourceType.EntitySourceServer;

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        if (Host.IsBoss)
            FollowWithMusic();
        else
            GlobalBroker.GetPublisher<OnHpChangeEvent>().Publish(new(Host));
        GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeInHpRange, Host.Uuid));
    }

    protected override void OnDestroy()
    {
        if (musicStage_ > 0)
            Enter(0);
    }

    /// <summary>
    /// Stage 1 begins below half health: with 1000 at most, at 499 but not at 500. Healing above
    /// half does not end it. Stage 2 follows at the first attribute change after SecondStageTime
    /// has passed.
    /// </summary>
    void FollowWithMusic()
    {
        var (health, most) = (Host.GetAttr<long>(EAttrType.AttrHp), Host.GetAttr<long>(EAttrType.AttrMaxHp));
        if (health <= 0)
        {
            // Only stages 1 and 2 lead to Won, so a boss first seen dead starts nothing.
            if (musicStage_ is not (0 or Won))
                Enter(Won);
        }
        else if (Host.GetAttr<int>(EAttrType.AttrCombatState) == 0)
        {
            if (musicStage_ > 0)
                Enter(0);
        }
        else if (musicStage_ is 0 or Won && health < most * 0.5f)
            Enter(1);
        else if (musicStage_ == 1 && ZTimeUtils.FrameTime - stageBeganAt_ > SecondStageTime)
            Enter(2);
    }

    void Enter(int stage)
    {
        (musicStage_, stageBeganAt_) = (stage, ZTimeUtils.FrameTime);
        ZAdareMgr.Instance.SetRTPCValue(MusicStage, stage);
    }
}
