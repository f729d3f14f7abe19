/*
 * Collects the effects and material sounds of the clothes that the other half of this class has
 * settled on. OnAttrChanged calls Hear for each piece it puts on, then EndHearing once, and later
 * SetEffects. SetEffects reads the ids through IdOf, so it must run before the worn data are given
 * back.
 */
using System.Globalization;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

// What clothes do besides being seen: some glow or trail sparks, and the player hears his own.
partial class FashionIDAttrWatcher
{
    const string clothSwitchName_ = "ClothMaterialSwitch", shoesSwitchName_ = "ShoesMaterialSwitch", GeneralShoes = "GeneralShoes";

    static readonly EAttrModelType[] withEffects = [EModelClothesWearData, EModelPantsWearData, EModelShoesWearData, EModelGlovesWearData, EModelSuitWearData, EModelHalfSuitWearData];

    string cloth = "";
    /// <summary>
    /// Starts below zero so that a cloth without a listed weight, which counts as 0, can still be
    /// chosen.
    /// </summary>
    int clothWeight = -1;

    /// <summary>One kind of cloth is heard above all others, but every shoe.</summary>
    void Hear(EWearResType slot, FashionTableBase fashion)
    {
        // Only a greater weight wins, so of two equal ones the first slot is heard.
        if (slot != EWearResType.Shoes && WeightOf(fashion.ClothSwitchName) is var weight && weight > clothWeight)
            (cloth, clothWeight) = (fashion.ClothSwitchName, weight);
        if (slot is not (EWearResType.Suit or EWearResType.HalfSuit or EWearResType.Clothes or EWearResType.Shoes) || !Model.IsPlayer)
            return;
        // A piece without a shoe sound of its own sets the general one only if it is a suit or
        // shoes; a jacket leaves the switch alone.
        if (fashion.ShoesSwitchName != "")
            Model.AudioComp?.SetSwitch(shoesSwitchName_, fashion.ShoesSwitchName, true);
        else if ((EWearRegion)fashion.Type is EWearRegion.Suit or EWearRegion.Shoes)
            Model.AudioComp?.SetSwitch(shoesSwitchName_, GeneralShoes, true);
    }

    void EndHearing()
    {
        // The winner is known only after the last piece. Resetting it keeps this round's cloth out
        // of the next.
        if (cloth != "" && Model.IsPlayer)
            Model.AudioComp?.SetSwitch(clothSwitchName_, cloth, true);
        (cloth, clothWeight) = ("", -1);
    }

    static int WeightOf(string cloth)
    {
        foreach (var (weight, name) in ZGlobalMgr<Global>.Instance.FashionSwitchPriority)
            if (name == cloth)
                return weight;
        return 0;
    }

    void SetEffects()
    {
        var effects = ZList<FreeMountData>.Rent(8);
        // A missing attribute counts as enabled; only an explicit false leaves the list empty,
        // which also clears earlier effects.
        if (!Model.TryGetAttr<bool>(EModelFashionEffectEnable, out var isEnabled) || isEnabled)
            foreach (var slot in withEffects)
                if (IdOf(slot) is > 0 and var id && FashionTableBase.Rows.TryGetValue(id, out var fashion))
                    AddEffects(effects, fashion);
        Model.SetAttr(EModelFashionEffect, effects);
        ZList.Return(ref effects!);
    }

    /// <summary>Each names the effect, the point where it is and how far from there.</summary>
    static void AddEffects(ZList<FreeMountData> effects, FashionTableBase fashion)
    {
        foreach (var effect in fashion.Effect)
        {
            // An empty entry ends the list, so whatever follows it is not read.
            if (effect.Length == 0)
                return;
            var place = Vector3.Zero;
            // Fewer than five fields mean no offset. With five, one number that can't be read
            // drops the whole effect.
            if (effect.Length < 5 || TryParse(effect[2], out place.X) && TryParse(effect[3], out place.Y) && TryParse(effect[4], out place.Z))
                effects.Add(new() { ModelPath = effect[0], MountPointName = effect.Length > 1 ? effect[1] : null, MountPosition = place });
        }

        // The invariant culture reads "0.5" alike on every system, also where a comma is the
        // decimal sign.
        static bool TryParse(string text, out float value) => float.TryParse(text, CultureInfo.InvariantCulture, out value);
    }
}
