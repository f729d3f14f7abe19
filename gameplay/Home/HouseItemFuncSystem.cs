/*
 * Carries what the server says of a piece's function into its data component, and from there to
 * its model. UpdateFuncData chooses by structure type what to copy; UpdateModel then shows it as a
 * wall texture, a plant or a lamp state. A change of the component leads to UpdateModel through
 * the subscription, while InitFuncData calls both itself, one after the other.
 */
using System.Collections;
using Halvor;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;

namespace Orvex.ZGame.Home;

[RegisterService]
public sealed partial class HouseItemFuncSystem : ZSystemBase, IHouseItemFuncService
{
    readonly IConfigService configService_;
    readonly IPublisher<OnHouseItemEvent> farmlandHudEventPublisher_;
    /// <summary>
    /// Working space that GeneOf reuses. Each bit is written anew before the gene is read from it,
    /// so nothing of an earlier plant remains.
    /// </summary>
    readonly BitArray bitArray_ = new(GENE_SEQUENCE_LENGTH / 2);

    public HouseItemFuncSystem(IConfigService configService, IPublisher<OnHouseItemEvent> farmlandHudEventPublisher, ISubscriber<PureComponentChangedEvent<HouseItemFuncDataComponent>> changes)
    {
        (configService_, farmlandHudEventPublisher_) = (configService, farmlandHudEventPublisher);
        changes.Subscribe(change =>
        {
            if (change.Aspect.Entity is HouseItemEnt item)
                UpdateModel(item, item.PureComponents.Get<HouseItemFuncDataComponent>());
        }).DisposeWith(this);
    }

    public void InitFuncData(HouseItemEnt entity, Structure structure)
    {
        UpdateFuncData(entity, structure);
        UpdateModel(entity, entity.PureComponents.Get<HouseItemFuncDataComponent>());
    }

    public void UpdateFuncData(HouseItemEnt entity, Structure structure)
    {
        // data points into the writer, which therefore stays open until the method returns.
        using var writer = AttrComponentUtil.GetWriter<HouseItemFuncDataComponent>(entity);
        ref var data = ref writer.Value;
        (data.StructureType, data.Structure, data.SubType) = ((EEnumStructureType)configService_.GetHouseItemGroupId(entity), structure, configService_.GetHouseItemType(entity));
        // A piece that meets no case, or not its condition, keeps the function values it had; the
        // type, subtype and structure above are replaced in any case.
        switch (data.StructureType)
        {
            case EEnumStructureType.EnumStructureTypePartitionWall when structure.MaterialInfo is { } material && (material.MaterialId != 0 || material.CharId != 0):
                data.MaterialItemId = material.MaterialId;
                // Two different ids: MaterialItemId is the housing item, MaterialId the texture
                // named in that item's row. UpdateModel goes by the texture.
                if (HousingItemsBase.Rows.TryGetValue(material.MaterialId, out var item))
                    data.MaterialId = item.TextureId;
                break;
            case EEnumStructureType.EnumStructureTypeFarmland:
                // Sow comes first, so that the field is filled in before TellField announces it.
                Sow(ref data, structure);
                TellField(entity);
                break;
            case EEnumStructureType.EnumStructureTypeLamplight when structure.LamplightInfo is { State: not EHomelandLamplightState.HomelandLamplightStateDefault } lamp:
                data.LamplightState = lamp.State;
                break;
        }
    }

    void UpdateModel(HouseItemEnt entity, in HouseItemFuncDataComponent data)
    {
        // Without a model there is nothing to dress yet; the data stays in the component for a
        // later call.
        if (entity.Model is not ZModelHouseItem model)
            return;
        using var shown = AttrComponentUtil.GetWriter<HouseItemModelFuncComponent>(model);
        switch (data.StructureType)
        {
            case EEnumStructureType.EnumStructureTypePartitionWall when data.MaterialId != 0 && HomeTextureTableBase.Rows.TryGetValue(data.MaterialId, out var texture):
                shown.Value.MaterialPath = texture.Texture;
                break;
            case EEnumStructureType.EnumStructureTypeFarmland:
                // The plant has a model of its own, and ShowPlant writes to that one's component,
                // not to the field's.
                ShowPlant(entity, data);
                break;
            case EEnumStructureType.EnumStructureTypeLamplight:
                shown.Value.LamplightState = data.LamplightState;
                break;
        }
    }
}
