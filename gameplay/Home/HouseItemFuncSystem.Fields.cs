/*
 * Turns the server's account of a field into function data, and that data into a visible plant.
 * Sow copies the state and works out the gene, and TellField announces it to conditions and the
 * HUD. Later UpdateModel calls ShowPlant, which replaces the old plant model with the one for the
 * present state, colours it by plant type and gene, and hangs it on the field. GeneOf works in the
 * shared bitArray_, so it must not run on two threads at once.
 */
using DAraz;
using Halvor;
using Tiderun;
using Zproto;

namespace Orvex.ZGame.Home;

// Fields: what grows there, and how far it is. The colour of a flower follows from its genes, six pairs of which one half is enough.
partial class HouseItemFuncSystem
{
    /// <summary>
    /// Keys 0 to 11. bitArray_ has half this length, one bit for each pair, and GeneOf takes its
    /// loop bound from there.
    /// </summary>
    const int GENE_SEQUENCE_LENGTH = 12;
    const float Channel = 255;

    static readonly EGlobalConditionType[] fieldConditions =
    [
        EGlobalConditionType.GlobalConditionTypeFarmlandState, EGlobalConditionType.GlobalConditionTypeFarmlandNeedWater, EGlobalConditionType.GlobalConditionTypePollenTimes,
        EGlobalConditionType.GlobalConditionTypeFertilizerTimes, EGlobalConditionType.GlobalConditionTypePlantOwner,
    ];

    void Sow(ref HouseItemFuncDataComponent data, Structure structure)
    {
        if (structure.FarmlandInfo is not { } field)
        {
            (data.NeedWater, data.FarmlandState, data.PlantType, data.SeedId, data.GeneId) = (false, EFarmlandState.EFarmlandStateEmpty, 0, 0, 0);
            return;
        }
        // Without a seed, SeedId keeps its last value, and the row below is looked up by that one.
        if (field.SeedInstance is { } seed)
            data.SeedId = seed.ConfigId;
        if (HomeSeedTableBase.Rows.TryGetValue(data.SeedId, out var row))
            data.PlantType = row.Type;
        (data.NeedWater, data.FarmlandState) = (field.NeedWater, field.FarmlandState);
        // The gene comes from the seed while the plant grows or is pollinated, and from the flower
        // at harvest. In other states null is passed, which gives 0.
        data.GeneId = GeneOf(field.FarmlandState switch
        {
            EFarmlandState.EFarmlandStateGrow or EFarmlandState.EFarmlandStatePollen => field.SeedInstance,
            EFarmlandState.EFarmlandStateHarvest => field.FlowerInstance,
            _ => null,
        }, structure.Uuid);
    }

    void TellField(HouseItemEnt field)
    {
        foreach (var condition in fieldConditions)
            GlobalBroker.GetPublisher<ConditionEvent>().Publish(new(condition, field.Uuid));
        farmlandHudEventPublisher_.Publish(new(field));
    }

    int GeneOf(HomeLandItemInstance? plant, long uuid)
    {
        // The check of Count keeps First from throwing on an empty map. Just the first owner's
        // sequence is read.
        if (plant?.OwnerToStackMap is not { Count: > 0 } owners || owners.Values.First()?.GeneSequence is not { } sequence)
            return 0;
        for (var pair = 0; pair < bitArray_.Length; pair++)
        {
            // Pair 5 reads keys 10 and 11. One missing key gives up the whole gene, and 0 is
            // returned.
            if (!TryRead(2 * pair, out var first) || !TryRead(2 * pair + 1, out var second))
                return 0;
            bitArray_[pair] = first > 0 || second > 0;
        }
        var gene = 0;
        // The first pair ends up as the highest bit. Bits 1, 0, 1, 0, 0, 1 make gene 1, 2, 5, 10,
        // 20 and at last 41; the range is 0 to 63.
        foreach (bool bit in bitArray_)
            gene = gene << 1 | (bit ? 1 : 0);
        return gene;

        bool TryRead(int key, out int value)
        {
            if (sequence.TryGetValue(key, out value))
                return true;
            ZDebug.LogError("Homeland geneSequence key:{0} not found, uuid={1}", key, uuid);
            return false;
        }
    }

    void ShowPlant(HouseItemEnt field, in HouseItemFuncDataComponent data)
    {
        // With Over, a plant that is there stays as it is. With Empty, a leftover plant passes
        // this check, is recycled below, and gets no successor because modelId is 0.
        if (data.FarmlandState == EFarmlandState.EFarmlandStateOver || data.FarmlandState == EFarmlandState.EFarmlandStateEmpty && data.PlantModel == null)
            return;
        if (data.PlantModel != null)
        {
            ZModelManager.Instance.RecycleSummonModel(field, ESummonModelType.EPlant, true);
            field.SetPlantModel(null);
        }
        if (!HomePlantRuleTableBase.Rows.TryGetValue(data.PlantType, out var rule))
            return;
        var modelId = data.FarmlandState switch
        {
            EFarmlandState.EFarmlandStateGrow => rule.GrowthModel,
            EFarmlandState.EFarmlandStatePollen => rule.HybridizationModel,
            EFarmlandState.EFarmlandStateHarvest => rule.MatureModel,
            _ => 0,
        };
        if (modelId == 0 || ZModelManager.Instance.SummonModel(field, modelId, ESummonModelType.EPlant, 0, false, Plant) is not ZModelHouseItem plant)
            return;
        using var shown = AttrComponentUtil.GetWriter<HouseItemModelFuncComponent>(plant);
        (shown.Value.FarmlandState, shown.Value.EntityUuid, shown.Value.IsPlantModel) = (data.FarmlandState, field.Uuid, true);
        // A colour needs at least three channels: 255, 51, 0 becomes 1, 0.2, 0 with alpha 1.
        // Without a flower row or enough channels it is default.
        shown.Value.PlantColor = HomeFlowerTableBase.Rows.TryGetValue(configService_.GetFlowerConfigId(data.PlantType, data.GeneId), out var flower)
            && flower.Color is { Length: > 2 } color ? new(color[0] / Channel, color[1] / Channel, color[2] / Channel, 1) : default;
        field.SetPlantModel(plant);
        // Plant finds the field through the uuid of the crop, so EntityUuid is written before this
        // call.
        Plant(plant);
    }

    /// <summary>Either the field or its plant may be there first.</summary>
    static void Plant(ZModel plant)
    {
        if (plant is ZModelHouseItem crop && ZEntityMgr.Instance.GetEntity(crop.GetEntityUuid()) is { Model: { } field })
            plant.SetAttrGoParent(HouseItemModelFuncSystem.CropsOn(field));
    }
}
