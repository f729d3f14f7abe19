/*
 * Settles what each wear slot shows and writes the result into the model, dye, hair and effect
 * attributes. OnAttrChanged copies the worn data into worn, fills empty slots with defaults,
 * empties the slots that other pieces hide, and only then puts on what is left. An id of 0 in worn
 * means that the slot has nothing more to show, and the steps tell each other so through it. The
 * entries are filled by TakeWorn and returned at the end, so IdOf and the other helpers work only
 * in between.
 */
using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Turns what is worn into names of models, dyes, hidden parts, effects and sounds. Where nothing is worn, the body has its own clothes.</summary>
public sealed partial class FashionIDAttrWatcher : ZModelAttrWatcher
{
    const int FASHIONCOLORCOUNT = 5;
    const string MORENSHOES = "shoes_moren", M_MORENSHOES_SOCKS = "ch_m_shoes_moren00socks", F_MORENSHOES_SOCKS = "ch_f_shoes_moren01socks";

    /// <summary>
    /// One empty list for all watchers, kept for good and not to be filled.
    /// </summary>
    static readonly ZList<Vector3> noColors = ZList<Vector3>.Rent();

    /// <summary>What is left of each slot while one after the other is looked at.</summary>
    readonly SingleWearData?[] worn = new SingleWearData?[WearSlot.All.Length];

    /// <summary>Parts that show what this watcher chose.</summary>
    readonly HashSet<EAttrModelType> chosen = [];

    protected override uint[] CheckAttrIndex => [.. WatchedAttrs.Between(EModelClothesWearData, EModelHeadEarsWearData), .. WatchedAttrs.Of(EModelHairWearId, EModelBuffFashionID)];

    protected override void OnCreate() => OnAttrChanged();

    protected override void OnDestroy() => chosen.Clear();

    public override void OnAttrChanged()
    {
        TakeWorn();
        var hasRow = Model.TryGetHumanRow(out var row);
        // Comes before the clothes because a garment can bring hair of its own, which must win.
        if (hasRow)
            SetHair(row!);
        for (var i = 0; i < worn.Length; i++)
            if (worn[i]!.FashionID == 0)
                SetDefault(i, hasRow ? WearSlot.All[i].Default?.Invoke(row!) : null);
        // Defaults are in place by now, so they can hide parts and be hidden like chosen pieces.
        Hide();
        // Read after Hide, so a suit that another piece has hidden no longer counts. A suit goes
        // before a half suit.
        Model.SetAttr(EModelCombineType, (int)(IdOf(EModelSuitWearData) != 0 ? ECombineType.Suit : IdOf(EModelHalfSuitWearData) != 0 ? ECombineType.HalfCombine : ECombineType.FullCombine));
        // Both values are reset before the loop because PutOn only ever sets them, never takes
        // them back.
        Model.SetAttr(EModelSocksColor, noColors);
        Model.SetAttr(EModelFashionHideHead, false);
        // The id is read anew at each step: a piece may have emptied a later slot in the meantime,
        // which is then skipped.
        for (var i = 0; i < worn.Length; i++)
            if (Find(worn[i]!.FashionID) is { } fashion)
            {
                PutOn(fashion, worn[i]!);
                Hear(WearSlot.All[i].Resource, fashion);
            }
        EndHearing();
        // Has to wait until the loop has settled both socks and shoes. Shoes whose name contains
        // MORENSHOES are then swapped for a model with socks, by gender.
        if (Model.GetAttr<string>(EModelSocks) is { Length: > 0 } && Model.GetAttr<string>(EModelShoes)?.Contains(MORENSHOES) == true)
            Show(EModelShoes, Model.ModelGender == EModelGender.EF ? F_MORENSHOES_SOCKS : M_MORENSHOES_SOCKS);
        if (hasRow)
        {
            Model.SetAttr(EModelBodyD, row!.BodyD);
            Model.SetAttr(EModelBodyU, row.BodyU);
        }
        SetEffects();
        Model.GetZModelComp<DiePiercingComp>()?.Refresh(IdOf(EModelClothesWearData), IdOf(EModelGlovesWearData), IdOf(EModelPantsWearData), IdOf(EModelShoesWearData));
        // Returns each entry to the pool; worn must not be read again before the next TakeWorn.
        foreach (ref var wear in worn.AsSpan())
            SingleWearData.Return(ref wear);
    }

    static FashionTableBase? Find(int id) => id != 0 && FashionTableBase.Rows.TryGetValue(id, out var fashion, false) ? fashion : null;

    /// <summary>
    /// Takes only the worn attribute of a slot; for any other the index would be -1 and throw.
    /// </summary>
    int IdOf(EAttrModelType wear) => worn[Array.FindIndex(WearSlot.All, slot => slot.Worn == wear)]!.FashionID;

    /// <summary>Spells may dress a character for a while.</summary>
    void TakeWorn()
    {
        var spell = Model.GetAttr<ZList<int>>(EModelBuffFashionID);
        for (var i = 0; i < worn.Length; i++)
        {
            var slot = WearSlot.All[i].Worn;
            // Later steps write ids into these entries, so they work on a clone and not on the
            // attribute's own data.
            var wear = worn[i] = Model.GetAttr<SingleWearData>(slot)?.Clone() ?? SingleWearData.Rent();
            // The spell list is indexed by distance from the first wear attribute: a slot two
            // places after it reads spell[2]. A list that is too short, or a number below 1,
            // leaves the slot as worn.
            if (spell == null || slot - EModelClothesWearData is var at && at >= spell.Count || spell[at] <= 0)
                continue;
            // The dyes were chosen for the piece that is now covered, so they go with it.
            wear.FashionID = spell[at];
            wear.BaseColor.Clear();
        }
    }

    void SetHair(ModelHumanTableBase row)
    {
        // No id at all means the hair of the body, an id below 1 means none, and an unknown id
        // leaves the hair unchanged.
        if (!Model.TryGetAttr<int>(EModelHairWearId, out var id))
            Model.SetAttr(EModelHair, ModelRows.FacePart(row.Hair));
        else if (id < 1)
            Model.SetAttr(EModelHair, "");
        else if (FaceTableBase.Rows.TryGetValue(id, out var face))
            Model.SetAttr(EModelHair, face.Resource);
    }

    /// <summary>A default is a piece of fashion, or the name of a garment itself.</summary>
    void SetDefault(int i, StringArray? column)
    {
        var slot = WearSlot.All[i];
        // A positive number becomes the slot's id and then passes through Hide and PutOn like
        // something worn. Otherwise the second entry names the model directly.
        if (column is { Length: > 0 } && int.TryParse(column[0], out var id) && id > 0)
            worn[i]!.FashionID = id;
        else if (!slot.IsGarment)
            Model.SetAttr(slot.Model, "");
        else if (column is { Length: > 1 })
            Show(slot.Model, column[1]);
        else if (chosen.Remove(slot.Model))
            Model.SetAttr(slot.Model, "");
    }

    void Hide()
    {
        Model.SetAttr(EModelSocks, "");
        Model.SetAttr(EModelUnderWear, "");
        // Slots go in order, and a piece that has been hidden already has id 0 and hides nothing
        // itself.
        foreach (var wear in worn)
            if (Find(wear!.FashionID) is { } fashion)
                foreach (var region in fashion.HidePart)
                    Replace((EWearRegion)region, "");
    }

    /// <returns>the slot that is empty now, if the region has one</returns>
    WearSlot? Replace(EWearRegion region, string instead)
    {
        if (region is EWearRegion.Socks or EWearRegion.Underwear)
            Show(region == EWearRegion.Socks ? EModelSocks : EModelUnderWear, instead);
        if (WearSlot.Of(region) is not { } slot)
            return null;
        // Emptying the slot keeps the loop in OnAttrChanged from putting its old piece over the
        // replacement.
        worn[Array.IndexOf(WearSlot.All, slot)]!.FashionID = 0;
        Show(slot.Model, instead);
        return slot;
    }

    void PutOn(FashionTableBase fashion, SingleWearData wear)
    {
        var type = (EWearResType)fashion.FashionType;
        if (type is EWearResType.Socks or EWearResType.UnderWear)
            Show(type == EWearResType.Socks ? EModelSocks : EModelUnderWear, fashion.Model);
        // A type without a slot ends here, before dyes, bound parts and hair are looked at.
        if (WearSlot.Of(type) is not { } slot)
        {
            ZDebug.LogError("Not find fashionType : " + fashion.Id);
            return;
        }
        Show(slot.Model, fashion.Model);
        SetColors(slot.Color, wear);
        // Parts that belong to it, a boot to a suit: each takes the place of what is worn there.
        foreach (var part in fashion.Model2)
            if (part.Length > 1 && int.TryParse(part[0], out var region) && Replace((EWearRegion)region, part[1]) is { } bound)
                SetColors(bound.Color, wear);
        if (fashion.HideHead)
            Model.SetAttr(EModelFashionHideHead, true);
        // The first hair id is for male, the second for female models. A missing one gives 0 and
        // keeps the hair.
        var hair = Model.ModelGender switch { EModelGender.EM when fashion.HairId.Length > 0 => fashion.HairId[0], EModelGender.EF when fashion.HairId.Length > 1 => fashion.HairId[1], _ => 0 };
        if (hair > 0 && FaceTableBase.Rows.TryGetValue(hair, out var face, false))
            Model.SetAttr(EModelHair, face.Resource);
    }

    void Show(EAttrModelType part, string name)
    {
        chosen.Add(part);
        Model.SetAttr(part, name);
    }

    /// <summary>Garments may bring a colour for the socks below them.</summary>
    void SetColors(EAttrModelType type, SingleWearData wear)
    {
        Model.SetAttr(type, wear.BaseColor);
        // The second attachment colour is the one for socks; if it is missing or zero, what an
        // earlier piece set remains.
        if (wear.AttachmentColor.Count <= 1 || wear.AttachmentColor[1] is var socks && socks == Vector3.Zero)
            return;
        var colors = ZList<Vector3>.Rent(FASHIONCOLORCOUNT);
        // Only the second of the five places is filled: a colour c gives 0, c, 0, 0, 0.
        for (var i = 0; i < FASHIONCOLORCOUNT; i++)
            colors.Add(i == 1 ? wear.AttachmentColor[1] : default);
        Model.SetAttr(EModelSocksColor, colors);
        ZList.Return(ref colors!);
    }
}
