/*
 * Hands the start time and the type of the fireworks to FireworkMgr together when either world
 * attribute changes, so a change of one sends the other along again.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>The server announces fireworks.</summary>
public sealed class FireworkTimeAttrWatcher : ZAttrWatcher
{
    static readonly uint[] checkAttrIdx_ = [ZAttrCreator.ToIndex(EAttrType.AttrFireworkStartTimeSeconds), ZAttrCreator.ToIndex(EAttrType.AttrFireworkType)];

    protected override uint[] CheckAttrIndex => checkAttrIdx_;

    public override void OnAttrChanged() =>
        FireworkMgr.Instance.SetFireworkInfo(ZWorld.Instance.GetWorldAttr<long>(EAttrType.AttrFireworkStartTimeSeconds), ZWorld.Instance.GetWorldAttr<int>(EAttrType.AttrFireworkType));
}
