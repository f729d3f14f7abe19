/*
 * Gives hats and tails their first colours from the table of the model's template, and passes tail
 * and back colours to their renderers when either changes. Hat colours are written here but not
 * watched; back colours are watched but get no first value from OnInit. Without a template id
 * OnInit writes nothing.
 */
using DAraz.Pool.Collections;
using Orvex.Utility;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>The colours of tails and of what hangs on the back, and those that hats have at first.</summary>
public sealed class ModelMatMountAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelCMountTailColor, EModelCMountBackColor);

    protected override void OnInit()
    {
        if (!ZModelTableMgr.Instance.TryGetModelTmpletId(Model.GetAttr<int>(EModelID), out var id))
            return;
        Take(id, EModelCMountHeadWearColor);
        Take(id, EModelCMountTailColor);
    }

    public override void OnAttrChanged()
    {
        // Both masks are sent again whichever of the two attributes changed.
        Model.RenderComp?.SetMountColor(Model.GetAttr<ZList<Vector3>>(EModelCMountTailColor), (uint)EModelRenderMask.Tail);
        Model.RenderComp?.SetMountColor(Model.GetAttr<ZList<Vector3>>(EModelCMountBackColor), (uint)EModelRenderMask.Back);
    }

    void Take(int tmpletId, EAttrModelType type)
    {
        // A missing or empty column leaves the attribute as it was.
        if (!ZModelTableMgr.Instance.GetMountColorByType(Model.ModelType, tmpletId, type, out var column) || column.Length == 0)
            return;
        var colors = ZList<Vector3>.Rent(column.Length);
        foreach (var color in column)
            colors.Add(ZShaderUtil.GetHSV2RGB(color));
        Model.SetAttr(type, colors);
        ZList.Return(ref colors!);
    }
}
