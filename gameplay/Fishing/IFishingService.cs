/// <summary>How scripts let the player fish. They decide how the fight goes.</summary>
public interface IFishingService
{
    /// <param name="uuid">what offers to fish there</param>
    void EnterFishing(long uuid);

    void ExitFishing();

    /// <param name="waitMills">milliseconds until something bites</param>
    /// <param name="fishPathInterval">seconds that the fish keeps to a side</param>
    /// <param name="biteTime">seconds to strike in</param>
    /// <param name="fishStayInterval">seconds that it stays where it is</param>
    void CastingFishingRod(int fishId, int waitMills, float fishSpeed, float fishPathInterval, float biteTime, float fishStayInterval);

    void HarvestingFishingRod();
    void DragFishingRod();

    /// <param name="progress">percent of the way to the player</param>
    void FishingProgressChange(int progress);

    void FishingSuccess(int fishSize);
    void FishingSuccessShowEnd();
    void FishingRodBreak();
    void FishingRunAway();
    void FishingCancel();
    void FishingRodTensionChange(float tension);
    void SetFishingRod(int rodId);
    void SetFishingBait(int baitId);
    void SetEntityShow(int type, bool isShow);
    void FishingQTEEnd();
}
