/*
 * Publishes a condition event when the role level changes, through which ShowStateSystem can find
 * objects whose transitions depend on the level.
 */
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

public sealed class PlayerLevelAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrRoleLevel)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    public override void OnAttrChanged() =>
        GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(EGlobalConditionType.GlobalConditionTypeUserLevel, 0));
}
