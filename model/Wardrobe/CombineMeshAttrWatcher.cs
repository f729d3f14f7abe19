/*
 * Fills the dyes of each garment slot from the model's human row at the start, and has CombineComp
 * refresh whenever a garment, a dye, the combine type or a fashion effect changes.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Garments, their dyes and the skin below them.</summary>
public sealed class CombineMeshAttrWatcher : ZModelAttrWatcher
{
    /// <summary>
    /// Between takes whole stretches of the enum, so a value put inside one of them is watched too.
    /// </summary>
    protected override uint[] CheckAttrIndex =>
        [.. WatchedAttrs.Between(EModelClothes, EModelHalfSuit), .. WatchedAttrs.Between(EModelClothesColor, EModelHalfSuitColor), .. WatchedAttrs.Of(EModelCombineType, EModelFashionEffect, EModelFashionEffectEnable)];

    protected override void OnInit()
    {
        // Without a row the dyes stay as they are.
        if (!Model.TryGetHumanRow(out var row))
            return;
        Model.SetDyes(EModelClothesColor, row.ClothesColor);
        Model.SetDyes(EModelGlovesColor, row.GlovesColor);
        Model.SetDyes(EModelPantsColor, row.PantsColor);
        Model.SetDyes(EModelShoesColor, row.ShoesColor);
        Model.SetDyes(EModelNeckColor, row.NecklaceColor);
        Model.SetDyes(EModelRingColor, row.RingColor);
        Model.SetDyes(EModelSuitColor, row.SuitColor);
        Model.SetDyes(EModelHalfSuitColor, row.HalfSuitColor);
    }

    public override void OnAttrChanged() => Model.GetZModelComp<CombineComp>()?.RefreshData();
}
