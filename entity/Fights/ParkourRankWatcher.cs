/*
 * Publishes OnHudRefresh for the host on creation and when AttrRankId changes; the message names
 * the entity, not the rank.
 */
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

public sealed class ParkourRankWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrRankId)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged() => GlobalBroker.GetPublisher<OnHudRefresh>().Publish(new(Host));
}
