/*
 * Fills the hair attributes of a model from its table row and hands later changes to the hair
 * component. OnInit finds the row by template id and model type: humans get four hair parts, a
 * gradient and colours, ENpc models one hair and colours, EWpNpc models one hair alone. Without a
 * matching row nothing is set. OnAttrChanged only asks HairComp, if there is one, to refresh its
 * data.
 */
using DAraz.Pool.Collections;
using Halvor.Table;
using Halvor;
using Orvex.Utility;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Hair, its colours, and what is worn above it.</summary>
public sealed class HairAttrWatcher : ZModelAttrWatcher
{
    const int GradientLength = 5;

    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelCMountHeadWear, EModelHair, EModelBackHair, EModelFrontHair, EModelDullHair,
        EModelCMountHairColor, EModelCMountHeadWearColor, EModelCHairGradient, EModelCMountHeadWearWearData);

    protected override void OnInit()
    {
        if (!ZModelTableMgr.Instance.TryGetModelTmpletId(Model.GetAttr<int>(EModelID), out var id))
            return;
        switch (Model.ModelType)
        {
            case EModelType.EHuman when ModelHumanTableBase.Rows.TryGetValue(id, out var row):
                Model.SetAttr(EModelHair, ModelRows.FacePart(row.Hair));
                Model.SetAttr(EModelFrontHair, ModelRows.FacePart(row.Fhair));
                Model.SetAttr(EModelBackHair, ModelRows.FacePart(row.Bhair));
                Model.SetAttr(EModelDullHair, ModelRows.FacePart(row.DullHair));
                SetGradient(row.HairGradient);
                SetColors(row.HairColor, row.HairHighlight != 0, row.HairHighlight2 != 0);
                break;
            case EModelType.ENpc when ModelNpcTableBase.Rows.TryGetValue(id, out var npc):
                Model.SetAttr(EModelHair, npc.Hair);
                SetColors(npc.HairColor, true, true);
                break;
            case EModelType.EWpNpc when ModelWpNpcTableBase.Rows.TryGetValue(id, out var armed):
                Model.SetAttr(EModelHair, armed.Hair);
                break;
        }
    }

    public override void OnAttrChanged() => Model.HairComp?.RefreshData();

    void SetGradient(NumberArray gradient)
    {
        // The length is tested first, so that indices up to 4 exist. Entry 0 is the switch, 1 the
        // exponent, and 2 to 4 the HSV colour; a colour that converts to black sets no gradient.
        if (gradient.Length >= GradientLength && ZShaderUtil.GetHSV2RGB(new(gradient[2], gradient[3], gradient[4])) is var color && color != Vector3.Zero)
            Model.SetAttr(EModelCHairGradient, new ModelHairMatData
            {
                RenderType = (uint)EModelRenderMask.Hair, AddColor = color, AddColorExp = gradient[1], OpenHairColorGradient = (int)gradient[0],
            });
    }

    /// <summary>Strands without a colour of their own have that of the hair.</summary>
    void SetColors(Vector3Array column, bool hasFirst, bool hasSecond)
    {
        if (column.Length == 0)
            return;
        var colors = ZList<Vector3>.Rent(column.Length);
        // Only entries 1 and 2 can fall back to entry 0: with three colours, hasFirst false and
        // hasSecond true, the list becomes column[0], column[0], column[2], all converted to RGB.
        for (var i = 0; i < column.Length; i++)
            colors.Add(ZShaderUtil.GetHSV2RGB(i == 1 && !hasFirst || i == 2 && !hasSecond ? column[0] : column[i]));
        Model.SetAttr(EModelCMountHairColor, colors);
        ZList.Return(ref colors!);
    }
}
