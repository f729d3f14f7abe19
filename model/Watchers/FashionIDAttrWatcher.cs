/*
 * Works out one fashion id per WearSlot in ids, then writes the model, colour and hair attributes
 * from it. The order matters: worn items and spells come first, defaults fill the gaps, hidden
 * parts are zeroed, and only then is each remaining piece put on. Without a human row there are no
 * defaults, and the slots start with empty model names. ids and WearSlot.All share their indexes,
 * and slots are handled in that order.
 */
using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Turns what is worn into names of models, dyes and hidden parts. Where nothing is worn, the body has its own clothes.</summary>
public sealed class FashionIDAttrWatcher : ZModelAttrWatcher
{
    const int FASHIONCOLORCOUNT = 5;

    /// <summary>What each slot shows in the end; 0 for nothing.</summary>
    readonly int[] ids = new int[WearSlot.All.Length];

    protected override uint[] CheckAttrIndex { get; } = [.. WatchedAttrs.Between(EModelClothesWearData, EModelHeadEarsWearData), .. WatchedAttrs.Of(EModelHairWearId, EModelBuffFashionID)];

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        var hasRow = Model.TryGetHumanRow(out var row);
        for (var i = 0; i < ids.Length; i++)
            ids[i] = WornAt(i);
        if (hasRow)
        {
            SetHair(row!);
            SetDefaults(row!);
        }
        else
            foreach (var slot in WearSlot.All)
                Model.SetAttr(slot.Model, "");
        Hide();
        // Index 0 is the suit and 1 the half suit. This follows Hide so that a hidden suit no
        // longer counts: ids[0] = 0 with ids[1] = 7 gives HalfCombine. A default garment given by
        // name keeps id 0 and does not count either.
        Model.SetAttr(EModelCombineType, (int)(ids[0] != 0 ? ECombineType.Suit : ids[1] != 0 ? ECombineType.HalfCombine : ECombineType.FullCombine));
        Model.SetAttr(EModelFashionHideHead, false);
        // PutOn may zero the id of a later slot through its bound parts, and the loop then skips
        // that slot. ids is therefore read afresh at each step.
        for (var i = 0; i < ids.Length; i++)
            if (ids[i] != 0 && FashionTableBase.GetTable(false)!.TryGetValue(ids[i], out var fashion))
                PutOn(fashion, Model.GetAttr<SingleWearData>(WearSlot.All[i].Worn));
        Model.GetZModelComp<DiePiercingComp>()?.Refresh();
        if (!hasRow)
            return;
        Model.SetAttr(EModelBodyD, row!.BodyD);
        Model.SetAttr(EModelBodyU, row.BodyU);
    }

    /// <summary>Spells may dress a character for a while.</summary>
    int WornAt(int i)
    {
        // The spell list is indexed by the distance from the clothes attribute. An entry above 0
        // wins; a 0 or a list that is too short falls back to what is worn, and that to 0.
        var slot = WearSlot.All[i].Worn - EModelClothesWearData;
        return Model.GetAttr<ZList<int>>(EModelBuffFashionID) is { } spell && slot < spell.Count && spell[slot] > 0
            ? spell[slot] : Model.GetAttr<SingleWearData>(WearSlot.All[i].Worn)?.FashionID ?? 0;
    }

    /// <summary>
    /// No hair attribute means the table's hair, an id below 1 means none, and an id that the table
    /// lacks leaves the hair as it was.
    /// </summary>
    void SetHair(ModelHumanTableBase row)
    {
        if (!Model.TryGetAttr<int>(EModelHairWearId, out var id))
            Model.SetAttr(EModelHair, ModelRows.FacePart(row.Hair));
        else if (id < 1)
            Model.SetAttr(EModelHair, "");
        else if (FaceTableBase.GetTable(false)!.TryGetValue(id, out var face))
            Model.SetAttr(EModelHair, face.Resource);
    }

    /// <summary>A default is a piece of fashion, or the name of a garment itself.</summary>
    void SetDefaults(ModelHumanTableBase row)
    {
        for (var i = 0; i < ids.Length; i++)
        {
            if (ids[i] != 0)
                continue;
            var slot = WearSlot.All[i];
            var column = slot.Default?.Invoke(row);
            // A column of "0" and a name keeps id 0 and writes the name at once, for garments
            // only. A column of "123" stores 123 and clears the name, which PutOn fills in later.
            ids[i] = column is { Length: > 0 } && int.TryParse(column[0], out var id) ? id : 0;
            Model.SetAttr(slot.Model, ids[i] == 0 && slot.IsGarment && column is { Length: > 1 } ? column[1] : "");
        }
    }

    /// <summary>
    /// A slot that is hidden gets id 0 and hides nothing itself if its turn is still to come. So a
    /// suit that hides the trousers also cancels what the trousers would hide.
    /// </summary>
    void Hide()
    {
        Model.SetAttr(EModelSocks, "");
        Model.SetAttr(EModelUnderWear, "");
        for (var i = 0; i < ids.Length; i++)
            if (ids[i] != 0 && FashionTableBase.GetTable(false)!.TryGetValue(ids[i], out var fashion))
                foreach (var region in fashion.HidePart)
                    TakeOff((EWearRegion)region, "");
    }

    /// <summary>
    /// Regions without a slot are ignored. The zeroed id keeps PutOn from writing the slot's own
    /// model over the replacement.
    /// </summary>
    void TakeOff(EWearRegion region, string instead)
    {
        if (WearSlot.Of(region) is not { } slot)
            return;
        ids[Array.IndexOf(WearSlot.All, slot)] = 0;
        Model.SetAttr(slot.Model, instead);
    }

    void PutOn(FashionTableBase fashion, SingleWearData? wear)
    {
        if (WearSlot.Of((EWearResType)fashion.FashionType) is not { } slot)
        {
            ZDebug.LogError("Not find fashionType : " + fashion.Id);
            return;
        }
        Model.SetAttr(slot.Model, fashion.Model);
        SetColor(slot.Color, wear);
        // Parts that belong to it, a boot to a suit: each takes the place of what is worn there.
        foreach (var part in fashion.Model2)
            if (part.Length > 1 && int.TryParse(part[0], out var region))
            {
                TakeOff((EWearRegion)region, part[1]);
                if (WearSlot.Of((EWearRegion)region) is { } bound)
                    SetColor(bound.Color, wear);
            }
        if (fashion.HideHead)
            Model.SetAttr(EModelFashionHideHead, true);
        // The first hair id is for EM, the second for EF. It overrides the hair set by SetHair; a
        // missing or zero id keeps that hair.
        var hair = Model.ModelGender switch { EModelGender.EM when fashion.HairId.Length > 0 => fashion.HairId[0], EModelGender.EF when fashion.HairId.Length > 1 => fashion.HairId[1], _ => 0 };
        if (hair > 0 && FaceTableBase.GetTable(false)!.TryGetValue(hair, out var face))
            Model.SetAttr(EModelHair, face.Resource);
    }

    /// <summary>
    /// Without base colours the attribute stays as it is. Otherwise at most five are taken, so of
    /// seven the last two are dropped.
    /// </summary>
    void SetColor(EAttrModelType type, SingleWearData? wear)
    {
        if (wear is not { BaseColor.Count: > 0 })
            return;
        var colors = ZList<Vector3>.Rent(FASHIONCOLORCOUNT);
        for (var i = 0; i < Math.Min(wear.BaseColor.Count, FASHIONCOLORCOUNT); i++)
            colors.Add(wear.BaseColor[i]);
        Model.SetAttr(type, colors);
        ZList.Return(ref colors!);
    }
}
