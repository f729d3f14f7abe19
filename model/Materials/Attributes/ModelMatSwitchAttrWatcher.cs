using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Another material for the whole model, for as long as somebody asks for it.</summary>
public sealed class ModelMatSwitchAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelMatId);

    public override void OnAttrChanged()
    {
        if (Model.GetZModelComp<MaterialModelComp>() is not { } materials)
            return;
        if (Model.GetAttr<int>(EModelMatId) is var id and not 0)
            materials.SwitchMat(id);
        else
            materials.ResetMat();
    }
}
