/*
 * Translates the saved face of a character into model attributes. OnAttrChanged keeps the face in
 * data, then takes parts, sliders, colours and two stickers in turn, all of which read it through
 * Has and HasColor. An entry that is missing sets nothing, so the attribute keeps the value it
 * had. The tables at the top pair each attribute with its entry; what needs several entries at
 * once is handled in the methods.
 */
using DAraz.Pool.Collections;
using Halvor;
using VeltEngine;
using Zproto;
using static Orvex.ZGame.EAttrModelType;
using static Zproto.EFaceDataType;

namespace Orvex.ZGame;

/// <summary>The look that players gave their characters: parts, shapes and colours. What they left open stays as the body has it.</summary>
public sealed class FaceAttrWatcher : ZModelAttrWatcher
{
    /// <summary>
    /// Saved numbers are whole ten-thousandths: 2500 stands for 0.25.
    /// </summary>
    const float Whole = 10_000;

    /// <summary>
    /// MayBeNone tells whether an id of 0 takes the part off. Where it is false, 0 is passed over
    /// and the part stays.
    /// </summary>
    static readonly (EAttrModelType Attr, EFaceDataType Part, bool MayBeNone)[] parts =
    [
        (EModelFrontHair, FrontHairID, true), (EModelBackHair, BackHairID, true), (EModelDullHair, DullHairID, true),
        (EModelHeadFace, FaceShapeID, false), (EModelHeadBrow, EyebrowID, false), (EModelHeadEye, EyeID, false), (EModelHeadTexLash, EyelashID, false),
        (EModelHeadNose, NoseID, false), (EModelHeadBeard, BeardID, true), (EModelHeadTexEye_Shadow, EyeshadowID, true), (EModelHeadTexLip, LipstickID, true),
        (EModelHeadTexFeature, FeatureOneID, true), (EModelHeadTexDecal, FeatureTwoID, true),
    ];

    /// <summary>
    /// ShankWidth appears three times, so one slider moves calf, ankle and foot together.
    /// </summary>
    static readonly (EAttrModelType Attr, EFaceDataType Slider)[] bodySliders =
    [
        (EModelPinchHeight, BodyHeight), (EModelPinchArmThickness, ArmWidth), (EModelPinchChestWidth, ChestWidth), (EModelPinchFemaleChest, FemaleChest),
        (EModelPinchWaistFatThin, WaistWidth), (EModelPinchCrotchWidth, CrotchWidth), (EModelPinchThighThickness, ThighWidth),
        (EModelPinchCalfThickness, ShankWidth), (EModelPinchAnkleThickness, ShankWidth), (EModelPinchFootThickness, ShankWidth),
    ];

    static readonly (EAttrModelType Attr, EFaceDataType Slider)[] headSliders =
    [
        (EModelAnimHeadPinchBrowAngle, EyebrowAngle), (EModelAnimHeadPinchEyeUD, EyeUpDown), (EModelAnimHeadPinchEyeAngle, EyeAngle),
        (EModelAnimHeadPinchNoseUD, NoseUpDown), (EModelAnimHeadPinchChinLength, FaceLength),
    ];

    static readonly (EAttrModelType Attr, EFaceDataType Color)[] colors =
    [
        (EModelSkinColor, SkinColor), (EModelLashColor, EyelashColor), (EModelBrowColor, EyebrowColor), (EModelBeardColor, BeardColor),
        (EModelEyeShadowColor, EyeshadowColor), (EModelLipColor, LipstickColor), (EModelFeatureColor, FeatureOneColor), (EModelDecalColor, FeatureTwoColor),
    ];

    FaceData data = null!;

    protected override uint[] CheckAttrIndex => [ZAttrCreator.ToIndex(EAttrType.AttrFaceData)];

    /// <summary>
    /// A model without a host is accepted too; one with a host only if that is a character.
    /// </summary>
    protected internal override bool IsValid => Model.Host is null or { EntType: EEntityType.EntChar };

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        // Both maps must be there, as Has and HasColor use them without a check.
        if (Model.GetAttr<FaceData>(EAttrType.AttrFaceData) is not { FaceInfo: not null, ColorInfo: not null } face)
            return;
        data = face;
        TakeParts();
        TakeSliders();
        TakeColors();
        TakeSticker(EModelFaceFeatureData, FeatureOneID, FeatureOneScale, FeatureOnePosX, FeatureOnePosY, FeatureOneRotation, FeatureOneIsReverse);
        TakeSticker(EModelFaceDecalData, FeatureTwoID, FeatureTwoScale, FeatureTwoPosX, FeatureTwoPosY, FeatureTwoRotation, FeatureTwoIsReverse);
    }

    void TakeParts()
    {
        // The bare id is passed on, even 0. FashionIDAttrWatcher watches this attribute and turns
        // it into a hair model.
        if (Has(HairID, out var hair))
            Model.SetAttr(EModelHairWearId, hair);
        if (Has(PupilID, out var pupil) && Resource(pupil) is { } eyes)
        {
            Model.SetAttr(EModelHeadTexEye_d, eyes);
            Model.SetAttr(EModelHeadTexEye_id, eyes);
        }
        // A known id gives its resource, 0 gives an empty name where that is allowed, and anything
        // else, such as an id without a row, sets nothing.
        foreach (var (attr, part, mayBeNone) in parts)
            if (Has(part, out var id) && (Resource(id) ?? (id == 0 && mayBeNone ? "" : null)) is { } name)
                Model.SetAttr(attr, name);
        // The mouth needs an entry for the teeth as well, but that may point to nothing: the teeth
        // are then an empty name.
        if (Has(MouthID, out var mouth) && Has(Tooth, out var tooth) && Resource(mouth) is { } lips)
            Model.SetAttr(EModelHeadMouth, FaceParts.Mouth(lips, Resource(tooth) ?? ""));
    }

    void TakeSliders()
    {
        foreach (var (attr, slider) in bodySliders)
            if (Has(slider, out var value))
                Model.SetAttr(attr, value / Whole);
        foreach (var (attr, slider) in headSliders)
            if (Has(slider, out var value))
                Model.SetAttr(attr, new PinchHeadData("", value / Whole));
        // The short diameter scales both directions, the long one only the first. With 2000 and
        // 5000 the first value is 1.2 * 1.5 - 1 = 0.8, the second 0.2.
        if (Has(PupilShortDiameter, out var small) && Has(PupilLongDiameter, out var large))
            Model.SetAttr(EModelAnimHeadPinchEyeSize, new PinchHeadData("", new Vector2((1 + small / Whole) * (1 + large / Whole) - 1, small / Whole)));
    }

    void TakeColors()
    {
        foreach (var (attr, type) in colors)
            if (HasColor(type, out var color))
                Model.SetAttr(attr, color);
        // All three colours must be present. A highlight falls back to the base colour only if its
        // flag is there and below 1; without a flag its own colour is used.
        if (HasColor(HairColorBase, out var hair) && HasColor(HairOneHighlightsColor, out var first) && HasColor(HairTwoHighlightsColor, out var second))
            Set(EModelCMountHairColor, hair, Has(HairOneIsHighlights, out var one) && one < 1 ? hair : first, Has(HairTwoIsHighlights, out var two) && two < 1 ? hair : second);
        TakeEye(EModelLEyeArrColor, PupilLeftColor0);
        TakeEye(EModelREyeArrColor, PupilRightColor0);
        // The flag goes along as it is, so a gradient that is switched off is still written, and
        // replaces one that was on.
        if (Has(HairIsGradual, out var isGradual) && Has(HairGradualRange, out var range) && HasColor(HairGradualColor, out var end))
            Model.SetAttr(EModelCHairGradient, new ModelHairMatData((uint)EModelRenderMask.Hair, end, range / Whole, isGradual));
    }

    void TakeEye(EAttrModelType attr, EFaceDataType color0)
    {
        // Counts on the four colours of an eye following each other in the enum. If one is
        // missing, the whole eye is left alone.
        if (HasColor(color0, out var a) && HasColor(color0 + 1, out var b) && HasColor(color0 + 2, out var c) && HasColor(color0 + 3, out var d))
            Set(attr, a, b, c, d);
    }

    void TakeSticker(EAttrModelType attr, EFaceDataType sticker, EFaceDataType scale, EFaceDataType x, EFaceDataType y, EFaceDataType turn, EFaceDataType isReverse)
    {
        // A sticker needs every one of its entries and a row in the table; otherwise its last
        // placement stays.
        if (!Has(sticker, out var id) || id < 1 || !Has(scale, out var size) || !Has(x, out var right) || !Has(y, out var up) || !Has(turn, out var angle) || !Has(isReverse, out var flip)
            || !FaceStickerTableBase.Rows.TryGetValue(id, out var row))
            return;
        var (least, most) = (row.DefaultScale.Y, row.DefaultScale.Z);
        // Size runs between the row's limits, position from -1 to 1 and angle from -180 to 180.
        // With limits 0.5 and 1.5, a size of 5000 gives 1; a position of 7500 gives 0.5, and an
        // angle of 2500 gives -90.
        Model.SetAttr(attr, new ModelFaceHandleData(flip == 1, new(least + size / Whole * (most - least), right * 2 / Whole - 1, up * 2 / Whole - 1, angle * 360 / Whole - 180)));
    }

    static string? Resource(int id) => id > 0 && FaceTableBase.Rows.TryGetValue(id, out var row) ? row.Resource : null;

    bool Has(EFaceDataType type, out int value) => data.FaceInfo.TryGetValue((int)type, out value);

    /// <summary>What is nearly black counts as no colour.</summary>
    bool HasColor(EFaceDataType type, out Vector3 color)
    {
        const float least = 0.001f;
        color = default;
        if (!data.ColorInfo.TryGetValue((int)type, out var hsv))
            return false;
        var rgb = Color.FromHsv(hsv.X / Whole, hsv.Y / Whole, hsv.Z / Whole);
        // A colour below the limit stays at zero, yet the result is true: it tells that the entry
        // exists, not that it can be seen.
        if (MathF.Max(rgb.R, MathF.Max(rgb.G, rgb.B)) >= least)
            color = new(rgb.R, rgb.G, rgb.B);
        return true;
    }

    /// <summary>
    /// The order of the values is the order in the list. The list is rented for the call and goes
    /// back once the attribute is set.
    /// </summary>
    void Set(EAttrModelType attr, params ReadOnlySpan<Vector3> values)
    {
        var list = ZList<Vector3>.Rent(values.Length);
        foreach (var value in values)
            list.Add(value);
        Model.SetAttr(attr, list);
        ZList.Return(ref list!);
    }
}
