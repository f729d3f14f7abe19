/*
 * Copies the server's insight flag to a local attribute and, on a change, adds client buffs and
 * tells the world and those who wait on conditions. At creation only the copy is made.
 */
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>In insight the player sees what is hidden from others.</summary>
public sealed class PlayerInsightAttrWatcher : ZEntityAttrWatcher
{
    const int InInsight = 1, InsightBuff = 7003021, InsightEffectBuff = 510603;

    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrInsightFlag)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => Host.SetAttr(EAttrLocalType.EInsightFlag, Host.GetAttr<int>(EAttrType.AttrInsightFlag));

    public override void OnAttrChanged()
    {
        // The copy comes first, because the test below and listeners to the events may read the
        // local flag.
        OnCreate();
        if (Host.GetAttr<int>(EAttrLocalType.EInsightFlag) == InInsight)
        {
            ZEntityHelper.AddClientBuff(Host, InsightBuff);
            ZEntityHelper.AddClientBuff(Host, InsightEffectBuff);
        }
        // Sent on leaving insight as well as on entering it.
        ZWorld.Instance.FireWorldEvent(EEventLocalType.PlayerInsightAttrChange);
        GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeInSight, 0));
    }
}
