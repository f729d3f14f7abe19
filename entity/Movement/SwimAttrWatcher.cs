/*
 * Copies the swim stage from the server attribute to the local one, on creation and on change. The
 * player's own local stage is not written from here.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Lets other characters swim as the server says.</summary>
public sealed class SwimAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrSwimStage)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        if (!Host.IsPlayer)
            Host.SetAttr(EAttrLocalType.ESwimStage, Host.GetAttr<int>(EAttrType.AttrSwimStage));
    }
}
