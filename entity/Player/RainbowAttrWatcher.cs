/*
 * Starts the host's rainbow value at 0 and publishes OnHpChangeEvent for the host then and
 * whenever the value changes.
 */
using Tiderun;

namespace Orvex.ZGame;

public sealed class RainbowAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrLocalType.ERainbowValue)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate()
    {
        // Set before the event, so that its receivers find 0.
        Host.SetAttr(EAttrLocalType.ERainbowValue, 0);
        OnAttrChanged();
    }

    public override void OnAttrChanged() => GlobalBroker.GetPublisher<OnHpChangeEvent>().Publish(new(Host));
}
