/*
 * Decides which item shows in each wear region and writes one result per WearSlot to the model.
 * OnAttrChanged lays equipment down first, lets fashion replace it, then applies the player's
 * settings. The worn map serves a single pass, while hidden regions carry over from pass to pass
 * until OnDestroy.
 */
using DAraz.Pool.Collections;
using Halvor;

namespace Orvex.ZGame;

/// <summary>Equipment, the fashion worn over it and the player's wishes together say what is worn where.</summary>
public sealed class CharWearAttrWatcher : ZModelAttrWatcher
{
    const string Shown = "1", Hidden = "2";

    readonly Dictionary<EWearRegion, SingleWearData> worn = [];

    /// <summary>A region stays as the player left it when a later setting says nothing of it.</summary>
    readonly HashSet<EWearRegion> hidden = [];

    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EAttrLocalType.EWearFashion, EAttrLocalType.EWearEquip, EAttrLocalType.EWearSetting);

    protected override void OnCreate() => OnAttrChanged();

    protected override void OnDestroy() => hidden.Clear();

    public override void OnAttrChanged()
    {
        var fashion = Model.GetAttr<ZList<SingleWearData>>(EAttrLocalType.EWearFashion);
        Add(Model.GetAttr<ZList<SingleWearData>>(EAttrLocalType.EWearEquip));
        // Runs over all fashion before any is added, so fashion takes off equipment only. Fashion
        // pants remove an equipped suit, but not a suit that is fashion too.
        if (fashion != null)
            foreach (var item in fashion)
                TakeOffWhatItReplaces(RegionOf(item));
        Add(fashion);
        ReadSettings(Model.GetAttr<string>(EAttrLocalType.EWearSetting));
        // Fashion has already replaced equipment here, so hiding a region leaves it bare instead
        // of uncovering the equipment.
        foreach (var region in hidden)
            worn.Remove(region);
        // A slot without a matching item gets a rented one instead, which replaces what an earlier
        // pass left there.
        foreach (var slot in WearSlot.All)
            Model.SetAttr(slot.Worn, worn.Values.LastOrDefault(item => FashionTableBase.Rows.TryGetValue(item.FashionID, out var row, false) && row.FashionType == (int)slot.Resource)?.Clone() ?? SingleWearData.Rent());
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

    /// <summary>As in "713=2|711=1".</summary>
    void ReadSettings(string? settings)
    {
        // With the example above, 713 becomes hidden and 711 visible. Null gives one empty piece,
        // which the pattern rejects like other malformed pieces.
        foreach (var setting in (settings ?? "").Split('|'))
            if (setting.Split('=') is [var region, Shown or Hidden] pair && int.TryParse(region, out var number))
                if (pair[1] == Hidden)
                    hidden.Add((EWearRegion)number);
                else
                    hidden.Remove((EWearRegion)number);
    }

    /// <summary>
    /// Items with no id or no table row share region 0, where the last one added wins.
    /// </summary>
    static EWearRegion RegionOf(SingleWearData item) => item.FashionID != 0 && FashionTableBase.Rows.TryGetValue(item.FashionID, out var row) ? (EWearRegion)row.Type : 0;
}
