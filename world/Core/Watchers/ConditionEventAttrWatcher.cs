using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Objects whose state the server keeps have changed: whatever depends on one is tested again.</summary>
public sealed class ConditionEventAttrWatcher : ZAttrWatcher
{
    static readonly uint[] checkAttrIdx_ = [ZAttrCreator.ToIndex(EAttrLocalType.EEventObjStateChanged)];

    protected override uint[] CheckAttrIndex => checkAttrIdx_;

    public override void OnAttrChanged() =>
        GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypePersonalObjectStatus, 0));
}
