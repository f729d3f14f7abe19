/*
 * Puts a rod or a caught fish on an entity by writing attributes to its model. A config id is
 * looked up in its own table, whose ModelId then leads to the skeleton in ModelSpecialTableBase.
 * An entity without a model is skipped throughout.
 */
using Halvor;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.DI;

/// <inheritdoc/>
[RegisterService]
public sealed class FishingRodService : IFishingRodService
{
    public void SetEntityFishingRod(ZEntity entity, int rodId)
    {
        if (entity.Model is not { } model)
            return;
        model.SetModelFishingRodConfigId(rodId);
        // Only rod 0 empties the mount and the skeleton; an id without a row in either table
        // leaves both as they were.
        if (rodId == 0)
            Hold("", "");
        else if (FishingRodTableBase.Rows.TryGetValue(rodId, out var rod, false) && ModelSpecialTableBase.Rows.TryGetValue(rod.ModelId, out var body, false))
            Hold(rod.Mount, body.Skeleton);

        void Hold(string point, string body)
        {
            model.SetAttr(EAttrModelType.EModelFishingRodMount, point);
            model.SetAttr(EAttrModelType.EModelCMountFishingRod, body);
        }
    }

    public void SetEntityFishingFish(ZEntity entity, int fishId, int fishSize)
    {
        // All lookups come before the first write, so an unknown fish changes nothing on the
        // model.
        if (entity.Model is not { } model || fishId == 0 || !FishingTableBase.Rows.TryGetValue(fishId, out var fish, false)
            || !ModelSpecialTableBase.Rows.TryGetValue(fish.ModelId, out var body, false))
            return;
        model.SetModelFishingFishConfigId(fishId);
        model.SetModelFishingFishSize(fishSize);
        // The piece takes its size when it is put on.
        model.SetModelFishingFishScale(fish.DefaultSize == 0 ? 1 : fishSize / fish.DefaultSize / 100);
        model.SetAttr(EAttrModelType.EModelCMountFishingFish, body.Skeleton);
    }

    public void ClearEntityFishingFish(ZEntity entity)
    {
        if (entity.Model is not { } model)
            return;
        model.SetAttr(EAttrModelType.EModelCMountFishingFish, "");
        model.SetModelFishingFishConfigId(0);
    }

    /// <summary>
    /// Both ranges depend on the order of the enum's values, so a stage inserted between their ends
    /// gets the IK too.
    /// </summary>
    public void UpdateFishingHandIk(ZEntity entity, EPlayerFishingStage stage) => entity.Model?.AnimFishingComp?.EnableFishingIK(stage
        is >= EPlayerFishingStage.Ready and <= EPlayerFishingStage.WaitHarvesting or >= EPlayerFishingStage.Cancel and <= EPlayerFishingStage.PullUp);
}
