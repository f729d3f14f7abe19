using Orvex;
using Orvex.ZGame;

/// <summary>Gives somebody who fishes his rod, and the fish that he has caught.</summary>
public interface IFishingRodService
{
    /// <param name="rodId">0 takes it away</param>
    void SetEntityFishingRod(ZEntity entity, int rodId);

    void SetEntityFishingFish(ZEntity entity, int fishId, int fishSize);
    void ClearEntityFishingFish(ZEntity entity);

    /// <summary>The left hand holds the rod too, in most stages.</summary>
    void UpdateFishingHandIk(ZEntity entity, EPlayerFishingStage stage);
}
