/*
 * The operations that FishingService forwards to from scripts, covering the cast, the fight, its
 * outcomes and the choice of rod and bait.
 */
namespace Orvex.ZGame;

/// <summary>Takes the player from stage to stage of fishing.</summary>
public interface IPlayerFishingSystem
{
    void CastingFishingRod(int fishId, int waitMills);
    void HarvestingFishingRod();
    void DragFishingRod();
    void FishingProgressChange(int progress);
    void FishingSuccess(int fishSize);
    void FishingSuccessShowEnd();
    void FishingRodBreak();
    void FishingRunAway();
    void FishingQTEEnd();
    void FishingCancel();
    void FishingRodTensionChange(float tension);
    void SetFishingRod(int rodId);
    void SetFishingBait(int baitId);
    void SetFishingInteractionInfo(long uuid);
    /// <summary>
    /// FishingService calls this right before CastingFishingRod, with the values for that one cast.
    /// </summary>
    void InitFishingAttr(float fishSpeed, float fishPathInterval, float biteTime, float fishStayInterval);
}
