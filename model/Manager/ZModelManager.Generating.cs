/*
 * Makes models on request through one private method, generateModel, which rents, registers,
 * initialises and creates them. The public methods differ in creator, layer and level, and in the
 * callback they wrap around the caller's preCreateFunc; whether the caller's part runs first or
 * last in it decides whose values hold. An exception on the way gives the body back and yields
 * null. Loading may go on after the return, and GenerateModelAsync waits for its end.
 */
using DAraz;
using Halvor;
using Halvor.Table;
using Orvex.Core;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

// Models for screens, cutscenes, skills and pictures: all but those of entities, which make their own.
partial class ZModelManager
{
    /// <summary>
    /// With genders 1 and 2 and sizes from 1 the ids run without gaps: 1 + 2 * 1 + 99998 = 100001,
    /// then 100002 for gender 2, then 100003 for gender 1 in size 2. A 0 for either falls back on
    /// FemaleModelId.
    /// </summary>
    const int FirstBuild = 99998;

    static EModelCreator WorldCreator => GameContext.UseECSModel ? EModelCreator.ECS : EModelCreator.Normal;

    /// <param name="preCreateFunc">sets what the model is to look like, before it is created</param>
    public ZModel? GenerateModel(int modelId, bool inCutscene = false, EModelCreator creatorType = EModelCreator.Normal, Action<ZModel>? preCreateFunc = null,
        EModelLod maxLod = EModelLod.ELod0, bool isManualUpdate = false) =>
        generateModel(modelId, creatorType, ZLayerUtils.LAYER_DEFAULT, maxLod, inCutscene, model =>
        {
            // The callback runs after Init, and here replaces the LAYER_DEFAULT passed above with
            // the layer for the model's type. The caller's function comes last and may override
            // all of this.
            model.SetAttrGoLayer(LayerOf(model.ModelType));
            model.InCutScene = inCutscene;
            model.SetAttr(EAttrModelType.EInCutScene, inCutscene);
            preCreateFunc?.Invoke(model);
        }, null, null, isManualUpdate);

    /// <summary>Waits until the model has loaded, or failed to. None if it was given back meanwhile.</summary>
    public async VeltTask<ZModel?> GenerateModelAsync(int modelId, bool inCutscene = false, EModelCreator creatorType = EModelCreator.Normal,
        Action<ZModel>? preCreateFunc = null, EModelLod maxLod = EModelLod.ELod0, bool isManualUpdate = false)
    {
        if (GenerateModel(modelId, inCutscene, creatorType, preCreateFunc, maxLod, isManualUpdate) is not { } model)
            return null;
        // Taken before the first wait, since the model may be given back meanwhile and the object
        // then carry another ModelUuid. A model that failed to load but was not given back is
        // returned all the same, so callers have to look at LoadStatus.
        var uuid = model.ModelUuid;
        while (model.ModelUuid == uuid && model.LoadStatus == EModelLoadStatus.ELoading)
            await VeltTask.NextFrame();
        return model.ModelUuid == uuid ? model : null;
    }

    /// <summary>A body that shows up in a fight, at a place.</summary>
    public ZModel? GenerateModelBattle(int modelId, int layer, int matId, bool ignoreAnimTemplate, Vector3 position, Quaternion rotation,
        Action<ZModel>? preCreateFunc = null, Action<ZModel>? onModelLoaded = null, bool isManualUpdate = false) =>
        generateModel(modelId, WorldCreator, layer, EModelLod.EUi, ignoreAnimTemplate, model =>
        {
            // Here the caller's function runs first, so material, layer, position and rotation
            // from the parameters overwrite whatever it sets for them.
            preCreateFunc?.Invoke(model);
            model.SetAttr(EAttrModelType.EModelMatId, matId);
            model.SetAttrGoLayer(layer);
            model.SetAttrGoPosition(position);
            model.SetAttrGoRotation(rotation);
        }, onModelLoaded, null, isManualUpdate);

    /// <param name="isUnrealModel">shown in the scene behind the screens</param>
    public ZModel? GenerateModelUI(int modelId, int layer, bool isUnrealModel, Action<ZModel>? preCreateFunc = null, Action<ZModel>? onModelLoaded = null,
        Action<Exception>? onException = null, bool isManualUpdate = false) =>
        generateModel(modelId, EModelCreator.Normal, layer, EModelLod.EUi, true, model =>
        {
            model.IsUnrealModel = isUnrealModel;
            preCreateFunc?.Invoke(model);
        }, onModelLoaded, onException, isManualUpdate);

    /// <summary>The model of one of the bodies that players choose from.</summary>
    public int GetModelIdByGenderAndSize(int gender, int size) => gender != 0 && size != 0 ? gender + 2 * size + FirstBuild : ZGlobalMgr<Global>.Instance.FemaleModelId;

    public static bool IsPlayerVehicleModel(ZModel model) => model.IsVehicleModel && model.GetAttrGoLayer() == ZLayerUtils.LAYER_PLAYER;

    static int LayerOf(EModelType type) => type switch
    {
        EModelType.EHuman or EModelType.EWeapon => ZLayerUtils.LAYER_PLAYER,
        EModelType.EGeneric => ZLayerUtils.LAYER_MONSTER,
        EModelType.ESimple => ZLayerUtils.LAYER_SCENE_OBJECT,
        EModelType.ENpc or EModelType.EWpNpc => ZLayerUtils.LAYER_NPC,
        _ => ZLayerUtils.LAYER_DEFAULT,
    };

    ZModel? generateModel(int modelId, EModelCreator createType, int layer, EModelLod lod, bool ignoreAnimTemplate, Action<ZModel>? preCreateFunc,
        Action<ZModel>? onModelLoaded, Action<Exception>? onException, bool isManualUpdate)
    {
        // Declared outside the try so that the catch can recycle it; it is still null there if the
        // renting itself throws.
        ZModel? model = null;
        try
        {
            model = RentZModel(modelId, EModelType.ENone, createType);
            // Getting no body does not count as an exception: nothing is logged here and
            // onException is not called.
            if (model == null)
                return null;
            AddModel(model, isManualUpdate);
            model.Init(modelId, false, true, null);
            model.SetAttrGoLayer(layer);
            model.SetAttr(EAttrModelType.EModelLod, (int)lod);
            model.SetAttrIgnoreAnimTemplate(ignoreAnimTemplate);
            // Comes after the defaults, so that it can replace them, and before Create, so that
            // the model is created with its values.
            preCreateFunc?.Invoke(model);
            model.Create(onModelLoaded, onException);
            return model;
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
            onException?.Invoke(e);
            if (model != null)
                RecycleModel(model);
            return null;
        }
    }
}
