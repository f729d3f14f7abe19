/*
 * Merges equipment and fashion into one item per region, removes what the settings hide, and
 * writes the result to the worn attribute of each WearSlot. FashionIDAttrWatcher reads those
 * attributes to choose models and colours. The dictionary is only working space for one run and is
 * emptied at its end.
 */
using DAraz.Pool.Collections;
using Halvor;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Equipment, the fashion worn over it and the player's wishes together say what is worn where.</summary>
public sealed class CharWearAttrWatcher : ZModelAttrWatcher
{
    const string Hidden = "2";

    readonly Dictionary<EWearRegion, SingleWearData> worn = [];

    protected override uint[] CheckAttrIndex { get; } = WatchedAttrs.Of(EAttrLocalType.EWearFashion, EAttrLocalType.EWearEquip, EAttrLocalType.EWearSetting);

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        var fashion = Model.GetAttr<ZList<SingleWearData>>(EAttrLocalType.EWearFashion);
        Add(Model.GetAttr<ZList<SingleWearData>>(EAttrLocalType.EWearEquip));
        // Runs over all fashion before any of it is added, so only equipment is taken off.
        // Equipment goes in first because a later item overwrites an earlier one in the same
        // region.
        if (fashion != null)
            foreach (var item in fashion)
                TakeOffWhatItReplaces(RegionOf(item));
        Add(fashion);
        ApplySettings(Model.GetAttr<string>(EAttrLocalType.EWearSetting));
        // Regions key the dictionary, but slots are matched by FashionType. A slot without a match
        // gets an empty item, which replaces what it held before.
        foreach (var slot in WearSlot.All)
            Model.SetAttr(slot.Worn, worn.Values.FirstOrDefault(item => FashionTableBase.GetTable(false)!.TryGetValue(item.FashionID, out var row) && row.FashionType == (int)slot.Resource)?.Clone() ?? SingleWearData.Rent());
        worn.Clear();
    }

    void Add(ZList<SingleWearData>? items)
    {
        if (items != null)
            foreach (var item in items)
                worn[RegionOf(item)] = item;
    }

    void TakeOffWhatItReplaces(EWearRegion region)
    {
        if (region is EWearRegion.UpperClothes or EWearRegion.Pants)
            worn.Remove(EWearRegion.Suit);
        else if (region == EWearRegion.Suit)
        {
            worn.Remove(EWearRegion.UpperClothes);
            worn.Remove(EWearRegion.Pants);
        }
    }

    /// <summary>As in "713=2|711=1": what is hidden comes off.</summary>
    void ApplySettings(string? settings)
    {
        foreach (var setting in (settings ?? "").Split('|'))
            if (setting.Split('=') is [var region, Hidden] && int.TryParse(region, out var number))
                worn.Remove((EWearRegion)number);
    }

    /// <summary>
    /// Items without a table row share region 0, where the last one wins; they match no slot later.
    /// </summary>
    static EWearRegion RegionOf(SingleWearData item) => FashionTableBase.GetTable(false)!.TryGetValue(item.FashionID, out var row) ? (EWearRegion)row.Type : 0;
}
