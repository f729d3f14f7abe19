/*
 * Fires OnBreakStageChanged on the host when its breaking stage changes; the event carries no
 * value, so listeners read it themselves.
 */
using Zproto;

namespace Orvex.ZGame;

public sealed class MonsterBreakStageWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrBreakingStage)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    public override void OnAttrChanged() => Host.FireEvent(EEventLocalType.OnBreakStageChanged);
}
