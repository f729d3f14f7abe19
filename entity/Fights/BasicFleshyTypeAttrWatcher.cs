using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What a body is made of, and thus how blows on it look and sound.</summary>
public sealed class BasicFleshyTypeAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrBasicFleshyType)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        if (Host.GetAttr<int>(EAttrType.AttrBasicFleshyType) is > 0 and var own)
            Host.SetAttr(EAttrLocalType.EFleshyType, own);
        else if (ModelTableBase.Rows.TryGetValue(Host.ModelId, out var row))
            Host.SetAttr(EAttrLocalType.EFleshyType, row.BasicFleshyType);
    }
}
