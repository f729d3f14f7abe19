/*
 * Fills a model's colour attributes from its human row, turning each from HSV to RGB, and has the
 * render component refresh its colours when a watched one changes. OnInit writes through Set and
 * SetEye, while OnAttrChanged passes no values along and leaves the work to RefreshColors. A model
 * without a human row gets no first colours here.
 */
using DAraz.Pool.Collections;
using Halvor.Table;
using Orvex.Utility;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>The colours of skin and face.</summary>
public sealed class ModelMatColorAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelSkinColor, EModelLEyeArrColor, EModelREyeArrColor, EModelLashColor, EModelBeardColor,
        EModelBrowColor, EModelFeatureColor, EModelEyeShadowColor, EModelLipColor, EModelDecalColor);

    protected override void OnInit()
    {
        if (!Model.TryGetHumanRow(out var row))
            return;
        var hasTwo = row.EyeColorDiff != 0;
        Set(EModelLEyeColor, row.LEyeColor);
        // With EyeColorDiff at 0 the right eye takes the left eye's colour, here and in the array
        // below, and the row's right-eye columns are ignored.
        Set(EModelREyeColor, hasTwo ? row.REyeColor : row.LEyeColor);
        SetEye(EModelLEyeArrColor, row.ColorZone, row.LEyeColorArr, row.LEyeColor);
        SetEye(EModelREyeArrColor, row.ColorZone, hasTwo ? row.REyeColorArr : row.LEyeColorArr, hasTwo ? row.REyeColor : row.LEyeColor);
        Set(EModelSkinColor, row.Skin);
        Set(EModelLashColor, row.LashColor);
        Set(EModelBeardColor, row.BeardColor);
        Set(EModelBrowColor, row.EyebrowColor);
        Set(EModelFeatureColor, row.FeatureColor);
        Set(EModelEyeShadowColor, row.EyeShadowColor);
        Set(EModelLipColor, row.LipColor);
        Set(EModelDecalColor, row.DecalColor);
    }

    void Set(EAttrModelType attr, Vector3 hsv) => Model.SetAttr(attr, ZShaderUtil.GetHSV2RGB(hsv));

    /// <param name="zones">0 for an eye of one colour</param>
    void SetEye(EAttrModelType attr, int zones, Vector3Array column, Vector3 single)
    {
        var colors = ZList<Vector3>.Rent();
        for (var i = 0; i < column.Length; i++)
            colors.Add(ZShaderUtil.GetHSV2RGB(column[i]));
        // The single colour stands in only for an empty column with zones at 0; with zones set, an
        // empty column leaves the list empty.
        if (colors.Count == 0 && zones == 0)
            colors.Add(ZShaderUtil.GetHSV2RGB(single));
        // An empty or wholly black list is not written, so the attribute keeps what it had.
        if (colors.Any(color => color != Vector3.Zero))
            Model.SetAttr(attr, colors);
        ZList.Return(ref colors!);
    }

    public override void OnAttrChanged() => Model.RenderComp?.RefreshColors();
}
