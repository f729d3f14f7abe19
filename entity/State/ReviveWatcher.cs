using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Tells when a character dies or lives again, and how it is when it appears.</summary>
public sealed class ReviveWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrDeadTime)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        var isDead = Host.GetAttr<long>(EAttrType.AttrDeadTime) >= 1;
        // Others find by the name who waits for help.
        if (isDead)
            HudUtility.SetHudSwitchValue(Host.Model, EAttrModelType.EHudTitleSwitchMask, EHudVisibleSource.EDead, false);
        GlobalBroker.GetPublisher<OnReviveEvent>().Publish(new(Host, isDead));
    }
}
