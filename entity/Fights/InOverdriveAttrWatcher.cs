/*
 * Copies the overdrive attribute of a boss to its model as a flag, on creation and after a change:
 * 0 is off, and another value is on.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Some bosses rage.</summary>
public sealed class InOverdriveAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrInOverdrive)];

    protected internal override bool IsValid => Host.IsBoss;

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged() => Host.Model?.SetAttr(EAttrModelType.EModelOverdrive, Host.GetAttr<int>(EAttrType.AttrInOverdrive) != 0);
}
