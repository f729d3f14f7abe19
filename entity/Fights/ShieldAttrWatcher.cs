/*
 * Publishes OnHpChangeEvent for the host on creation and when its shield list changes, so that
 * listeners to health also learn of shields.
 */
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shields are drawn into the bar of health.</summary>
public sealed class ShieldAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrShieldList)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged() => GlobalBroker.GetPublisher<OnHpChangeEvent>().Publish(new(Host));
}
