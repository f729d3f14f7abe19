/*
 * Applies the HouseItemModelFuncComponent of a furniture model to its looks. The constructor makes
 * two subscriptions: a change of the component goes straight to OnHouseItemModelFuncChanged, while
 * a finished load first does the one-time work for flowers and fields and then takes the same
 * path. The structure type of the entity found by getHouseItemEnt picks the update, which ends in
 * a call on RenderComp that is skipped while that is null.
 */
using Halvor;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame.Home;

/// <summary>Shows on furniture what it does: the colour of its flowers, its crop, its light, its material.</summary>
[RegisterService]
public sealed class HouseItemModelFuncSystem : ZSystemBase
{
    const uint AllRenderers = (1u << 30) - 1;
    const float Channel = 255;

    public HouseItemModelFuncSystem(ISubscriber<PureComponentChangedEvent<HouseItemModelFuncComponent>> changes, IPureEntityQuery<HouseItemModelFuncComponent> query)
    {
        changes.Subscribe(change =>
        {
            if (change.Aspect.Entity is ZModelHouseItem model)
                OnHouseItemModelFuncChanged(model, model.PureComponents.Get<HouseItemModelFuncComponent>());
        }).DisposeWith(this);
        query.Subscribe<AfterLoadedComponentEvent>(loaded =>
        {
            if (loaded.Entity is ZModelHouseItem model)
                onHouseItemModelLoaded(model, model.PureComponents.Get<HouseItemModelFuncComponent>());
        }).DisposeWith(this);
    }

    public void OnHouseItemModelFuncChanged(ZModelHouseItem model, in HouseItemModelFuncComponent state)
    {
        // A crop model carries the uuid of its field, so crop and field both arrive as farmland.
        // An entity that is missing or no HouseItemEnt gives null, which matches no case.
        switch (getHouseItemEnt(model, state)?.GetStructureType())
        {
            case EEnumStructureType.EnumStructureTypePartitionWall:
                updatePartitionWallModelMat(model, state);
                break;
            case EEnumStructureType.EnumStructureTypeFarmland:
                updateFarmlandModel(model, state);
                break;
            case EEnumStructureType.EnumStructureTypeLamplight:
                updateLightModel(model, state);
                break;
        }
    }

    void onHouseItemModelLoaded(ZModelHouseItem model, in HouseItemModelFuncComponent state)
    {
        if (getHouseItemEnt(model, state) is not { } item)
            return;
        // Flowers are coloured here because the switch in OnHouseItemModelFuncChanged has no case
        // for them. A field, not its crop, pulls the plant model onto itself.
        if (item.GetStructureType() == EEnumStructureType.EnumStructureTypeFlower)
            initFlowerModel(model, item);
        else if (item.GetStructureType() == EEnumStructureType.EnumStructureTypeFarmland && !state.IsPlantModel)
            onFarmlandModelLoaded(model, item);
        // State that was set before the model had loaded is applied now.
        OnHouseItemModelFuncChanged(model, state);
    }

    /// <summary>Crops belong to the field on which they grow.</summary>
    static HouseItemEnt? getHouseItemEnt(ZModelHouseItem model, in HouseItemModelFuncComponent state) =>
        (state.EntityUuid == 0 ? model.Host : ZEntityMgr.Instance.GetEntity(state.EntityUuid)) as HouseItemEnt;

    static void initFlowerModel(ZModelHouseItem model, HouseItemEnt item)
    {
        // Needs at least three channels: 255, 51, 0 becomes 1, 0.2, 0 with alpha 1. A missing row
        // or a shorter colour leaves the model as it is.
        if (HomeFlowerTableBase.Rows.TryGetValue(item.BaseId, out var flower, true) && flower.Color is { Length: > 2 } color)
            Tint(model, new(color[0] / Channel, color[1] / Channel, color[2] / Channel, 1));
    }

    static void onFarmlandModelLoaded(ZModelHouseItem model, HouseItemEnt item) => item.GetPlantModel()?.SetAttrGoParent(CropsOn(model));

    /// <summary>Where the crop of a field stands.</summary>
    internal static ModelParentData CropsOn(ZModel field) => new() { ModelUuid = field.ModelUuid, TransName = "crops_point", LocalScale = 1 };

    static void updateFarmlandModel(ZModelHouseItem model, in HouseItemModelFuncComponent state)
    {
        // The two states form one pattern, so IsPlantModel is required for both, and the field
        // itself is not tinted here.
        if (state.IsPlantModel && state.FarmlandState is EFarmlandState.EFarmlandStatePollen or EFarmlandState.EFarmlandStateHarvest)
            Tint(model, state.PlantColor);
    }

    /// <summary>
    /// Every state that sorts before HomelandLamplightStateOff counts as lit, so the order of the
    /// enum matters.
    /// </summary>
    static void updateLightModel(ZModelHouseItem model, in HouseItemModelFuncComponent state) =>
        model.RenderComp?.SetHomeVolumeLight(state.LamplightState < EHomelandLamplightState.HomelandLamplightStateOff, AllRenderers);

    static void updatePartitionWallModelMat(ZModelHouseItem model, in HouseItemModelFuncComponent state)
    {
        // The switch is not awaited, so the new material may show only later; an empty path keeps
        // the present one.
        if (!string.IsNullOrEmpty(state.MaterialPath))
            model.RenderComp?.SwitchMaterials(AllRenderers, 0, state.MaterialPath).Forget();
    }

    static void Tint(ZModelHouseItem model, Color color) =>
        model.RenderComp?.SetMaterialValue(new Vector4(color.R, color.G, color.B, color.A), Orvex.Utility.ZShaderParam.WarningBaseColor, AllRenderers, 0);
}
