/*
 * Passes on the state at creation and later changes of both fight resource attributes to the
 * host's BattleResComp; a host without that component is skipped.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>What the player fights with.</summary>
public sealed class BattleResourceAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrFightResourceIds), ZAttrCreator.ToIndex(EAttrType.AttrFightResources)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged() => Host.GetComponent<BattleResComp>()?.OnBattleResChanged();
}
