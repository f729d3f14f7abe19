using Halvor;
using Halvor.Table;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>A place where something can be worn.</summary>
/// <param name="Worn">the attribute that holds what is worn there</param>
/// <param name="Model">the attribute for the name of its model</param>
/// <param name="Region">what others call the place when they cover it; 0 for what nobody covers</param>
/// <param name="IsGarment">part of the body; the others are things that hang on it</param>
/// <param name="Default">what the kind of body wears when nobody chose anything; null for nothing</param>
sealed record WearSlot(EAttrModelType Worn, EWearResType Resource, EAttrModelType Model, EAttrModelType Color, EWearRegion Region, bool IsGarment, Func<ModelHumanTableBase, StringArray>? Default)
{
    /// <summary>In the order in which they come: whoever comes first decides who else is seen.</summary>
    public static readonly WearSlot[] All =
    [
        new(EModelSuitWearData, EWearResType.Suit, EModelSuit, EModelSuitColor, 0, true, row => row.Suit),
        new(EModelHalfSuitWearData, EWearResType.HalfSuit, EModelHalfSuit, EModelHalfSuitColor, 0, true, row => row.HalfSuit),
        new(EModelClothesWearData, EWearResType.Clothes, EModelClothes, EModelClothesColor, 0, true, row => row.Clothes),
        new(EModelGlovesWearData, EWearResType.Gloves, EModelGloves, EModelGlovesColor, EWearRegion.Gloves, true, row => row.Gloves),
        new(EModelPantsWearData, EWearResType.Pants, EModelPants, EModelPantsColor, EWearRegion.Pants, true, row => row.Pants),
        new(EModelShoesWearData, EWearResType.Shoes, EModelShoes, EModelShoesColor, EWearRegion.Shoes, true, row => row.Shoes),
        new(EModelCMountHeadWearWearData, EWearResType.HeadWear, EModelCMountHeadWear, EModelCMountHeadWearColor, EWearRegion.Headwear, false, row => row.Headwear),
        new(EModelCMountFaceWearWearData, EWearResType.FaceWear, EModelCMountFaceWear, EModelFaceWearColor, EWearRegion.FaceMask, false, row => row.Mask),
        new(EModelCMountMouthWearWearData, EWearResType.MouthWear, EModelCMountMouthWear, EModelMouthWearColor, EWearRegion.MouthMask, false, row => row.MouthMask),
        new(EModelCMountTailWearData, EWearResType.Tail, EModelCMountTail, EModelCMountTailColor, EWearRegion.Tail, false, row => row.Tail),
        new(EModelCMountBackWearData, EWearResType.Back, EModelCMountBack, EModelCMountBackColor, EWearRegion.Back, false, null),
        new(EModelNeckWearData, EWearResType.Neck, EModelNeck, EModelNeckColor, EWearRegion.Necklace, false, row => row.Necklace),
        new(EModelHeadEarsWearData, EWearResType.Earrings, EModelHeadEars, EModelEarsColor, EWearRegion.Earrings, false, row => row.Earrings),
        new(EModelRingWearData, EWearResType.Ring, EModelRing, EModelRingColor, EWearRegion.Ring, false, row => row.Ring),
    ];

    public static WearSlot? Of(EWearRegion region) => region == 0 ? null : Array.Find(All, slot => slot.Region == region);
    public static WearSlot? Of(EWearResType resource) => Array.Find(All, slot => slot.Resource == resource);
}
