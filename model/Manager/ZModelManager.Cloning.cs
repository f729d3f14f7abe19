/*
 * Builds a second model from the attributes that another one has at this moment. cloneModel rents
 * a body with the same model id, registers and initialises it, has CopyLook and CopyTools write
 * the look, and calls Create last, so that the look is set before the model is created. The tables
 * at the top decide much of what goes over, sorted by the type that the values are read with.
 * These attributes are copied once and not kept in step afterwards.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.Utility;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

// A second body that looks like another one: in pictures, in screens and in cutscenes.
partial class ZModelManager
{
    /// <summary>
    /// All of these are read and written as string; an attribute with another type of value belongs
    /// in another table.
    /// </summary>
    static readonly EAttrModelType[] clonedTexts =
    [
        EModelClothes, EModelGloves, EModelShoes, EModelPants, EModelNeck, EModelRing, EModelSocks, EModelUnderWear, EModelHalfSuit, EModelSuit, EModelHeadEars,
        EModelHead, EModelHair, EModelFrontHair, EModelBackHair, EModelDullHair, EModelCMountBack, EModelCMountTail, EModelCMountWeaponL, EModelCMountWeaponR,
        EModelCMountFishingRod, EModelCMountFishingFish, EModelHeadBeard, EModelHeadBrow, EModelHeadEye, EModelHeadFace, EModelHeadMouth, EModelHeadNose,
        EModelHeadTexEye_d, EModelHeadTexEye_id, EModelHeadTexLash, EModelHeadTexFeature, EModelHeadTexEye_Shadow, EModelHeadTexLip, EModelHeadTexDecal,
    ];

    /// <summary>
    /// Ranges go by the numbers of the enum, so a member put between the two ends is copied too and
    /// must hold a PinchHeadData.
    /// </summary>
    static readonly EAttrModelType[] clonedPinches = [.. Range(EModelAnimHeadPinchBrowAngle, EModelAnimHeadPinchChinLength), EModelAnimHeadPinchEyeSize];
    static readonly EAttrModelType[] clonedColors = [.. Range(EModelSkinColor, EModelREyeColor), .. Range(EModelLashColor, EModelDecalColor)];
    static readonly EAttrModelType[] clonedDyes = [EModelLEyeArrColor, EModelREyeArrColor, .. Range(EModelEarsColor, EModelMouthWearColor), .. Range(EModelClothesColor, EModelCMountTailColor)];

    /// <summary>Another model that looks like this one does now.</summary>
    public ZModel? CloneModel(ZModel srcModel, Action<ZModel>? preCreateFunc = null, Action<ZModel>? onModelLoaded = null, EModelLod maxLod = EModelLod.ELod0,
        bool isManualUpdate = false, EModelCreator creatorType = EModelCreator.Normal) =>
        cloneModel(srcModel, maxLod, isManualUpdate, creatorType, preCreateFunc, onModelLoaded, null);

    ZModel? cloneModel(ZModel srcModel, EModelLod lod, bool isManualUpdate, EModelCreator creatorType, Action<ZModel>? preCreateFunc, Action<ZModel>? onModelLoaded,
        Action<Exception>? onException)
    {
        var modelId = srcModel.GetAttr<int>(EModelID);
        if (RentZModel(modelId, EModelType.ENone, creatorType) is not { } clone)
            return null;
        AddModel(clone, isManualUpdate);
        try
        {
            clone.Init(modelId, false, true, null);
            clone.SetAttrGoLayer(ZLayerUtils.LAYER_INVISIBLE);
            clone.SetAttr(EAttrModelType.EModelLod, (int)lod);
            CopyLook(srcModel, clone);
            // Runs after the copying, so what the caller sets here wins over the source, and over
            // the layer and level set above.
            preCreateFunc?.Invoke(clone);
            clone.Create(onModelLoaded, onException);
            return clone;
        }
        catch (Exception e)
        {
            // Whatever throws from Init to Create, preCreateFunc included, ends here: the
            // half-built clone is recycled and the caller gets null. onException is not called
            // from here; it is handed to Create.
            ZDebug.LogError(e, e.Message);
            RecycleModel(clone);
            return null;
        }
    }

    static void CopyLook(ZModel from, ZModel to)
    {
        to.SetAttr(EModelCombineType, from.GetAttr<int>(EModelCombineType));
        foreach (var type in clonedTexts)
            to.SetAttr(type, from.GetAttr<string>(type));
        CopyTools(from, to);
        CopyIfSet<int>(EModelHairWearId);
        to.SetAttr(EModelFaceFeatureData, from.GetAttr<ModelFaceHandleData>(EModelFaceFeatureData));
        to.SetAttr(EModelFaceDecalData, from.GetAttr<ModelFaceHandleData>(EModelFaceDecalData));
        foreach (var type in Range(EModelPinchHeight, EModelPinchWristSize))
            to.SetAttr(type, from.GetAttr<float>(type));
        foreach (var type in clonedPinches)
            to.SetAttr(type, from.GetAttr<PinchHeadData>(type));
        foreach (var type in clonedColors)
            to.SetAttr(type, from.GetAttr<Vector3>(type));
        // An absent or empty list is passed over, so the clone keeps what it has; the tables above
        // are copied without such a test.
        foreach (var type in clonedDyes)
            if (from.GetAttr<ZList<Vector3>>(type) is { Count: > 0 } dyes)
                to.SetAttr(type, dyes);
        to.SetAttr(EModelCHairGradient, from.GetAttr<ModelHairMatData>(EModelCHairGradient));
        CopyIfSet<float>(EModelMatRaiseHeight);
        if (from.GetAttr<ZList<int>>(EModelBuffFashionID) is { } spell)
            to.SetAttr(EModelBuffFashionID, spell, ignoreCompare: true);
        CopyWorn(EAttrLocalType.EWearEquip);
        CopyWorn(EAttrLocalType.EWearFashion);
        to.SetAttr(EAttrLocalType.EWearSetting, from.GetAttr<string>(EAttrLocalType.EWearSetting));

        // What the source does not have leaves the clone's value alone, where the plain copies
        // write whatever GetAttr returns.
        void CopyIfSet<T>(EAttrModelType type)
        {
            if (from.TryGetAttr<T>(type, out var value))
                to.SetAttr(type, value);
        }

        void CopyWorn(EAttrLocalType type)
        {
            if (from.GetAttr<ZList<SingleWearData>>(type) is not { } worn)
                return;
            // Each piece is cloned, so that the two bodies do not share SingleWearData objects.
            // The list is rented and goes back below, after which this method must not touch it.
            var copies = ZList<SingleWearData>.Rent();
            foreach (var item in worn)
                copies.Add(item.Clone());
            to.SetAttr(type, copies);
            ZList.Return(ref copies!);
        }
    }

    /// <summary>Weapons and fishing rods, and how they are held.</summary>
    static void CopyTools(ZModel from, ZModel to)
    {
        // Both need the component, since nothing here adds it to the clone. The values are written
        // through a reference, straight into the clone's component.
        if (from.PureComponents.Has<ModelFishingComponent>() && to.PureComponents.Has<ModelFishingComponent>())
        {
            ref readonly var rod = ref from.PureComponents.Get<ModelFishingComponent>();
            ref var own = ref to.PureComponents.Get<ModelFishingComponent>();
            (own.NeedCreateFishingLine, own.RodConfigId, own.FishConfigId, own.FishSize, own.FishScale) = (rod.NeedCreateFishingLine, rod.RodConfigId, rod.FishConfigId, rod.FishSize, rod.FishScale);
        }
        if (from.PureComponents.Has<ModelActionMountComponent>())
            to.SetAttrModelActionMount(from);
        if (from.PureComponents.Has<ModelAttrAnimBattleTemplateComponent>())
            to.SetAttrAnimBattleTemplate(from.GetAttrAnimBattleTemplate(), from.PureComponents.Get<ModelAttrAnimBattleTemplateComponent>().FadeAddr);
        to.SetAttrModelWeaponId(from.GetAttrModelWeaponId());
        // Of the weapon state, just the two clip names go over, by way of Idle; a missing weapon
        // gives null for its name.
        if (from.GetAttr<AnimWeaponData>(EModelAnimWeaponState) is { } weapons)
            to.SetAttr(EModelAnimWeaponState, Idle(weapons.MainWeaponData?.clipName, weapons.SubWeaponData?.clipName));
    }

    /// <summary>
    /// Both ends are included: from 10 to 12 gives 12 - 10 + 1 = 3 members. The ends must be in
    /// rising order, as Enumerable.Range throws on a negative count.
    /// </summary>
    static IEnumerable<EAttrModelType> Range(EAttrModelType first, EAttrModelType last) => Enumerable.Range((int)first, last - first + 1).Select(type => (EAttrModelType)type);
}
