/*
 * Publishes OnHudRefresh with its host when the name or something shown with it changes, and once
 * at creation. The event does not say which attribute it was.
 */
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Has the name plate of a character drawn again.</summary>
public sealed class NameAttrWatcher : ZEntityAttrWatcher
{
    /// <summary>
    /// The friend remark is a local attribute and the others come from EAttrType; ToIndex brings
    /// both into one list.
    /// </summary>
    static readonly uint[] sCheckAttrIndex_ =
    [
        ZAttrCreator.ToIndex(EAttrType.AttrName), ZAttrCreator.ToIndex(EAttrType.AttrPersonalTitle), ZAttrCreator.ToIndex(EAttrLocalType.EFriendRemark),
        ZAttrCreator.ToIndex(EAttrType.AttrShowRankStar), ZAttrCreator.ToIndex(EAttrType.AttrIsNewbie),
    ];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged() => GlobalBroker.GetPublisher<OnHudRefresh>().Publish(new(Host));
}
