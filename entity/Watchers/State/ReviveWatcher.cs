using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Tells when a character dies or lives again, and how it is when it appears.</summary>
public sealed class ReviveWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrDeadTime)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged() =>
        GlobalBroker.GetPublisher<OnReviveEvent>().Publish(new(Host, Host.GetAttr<long>(EAttrType.AttrDeadTime) >= 1));
}
