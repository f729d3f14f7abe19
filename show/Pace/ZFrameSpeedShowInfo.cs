/*
 * Moves the host's own frame speed along PaceFades, and sets it to 1 on stop.
 */
namespace Orvex.ZGame;

public sealed class ZFrameSpeedShowInfo : ZShowInfo<ZFrameSpeedShowInfo, FrameSpeedData>
{
    float updatePassedTime_;

    public override bool IsForceInterrupt => true;

    /// <param name="frameSpeedType">that of a hit begins at once, whatever its delay</param>
    public void Init(FrameSpeedData data, long showId, int categoryId, EFrameSpeedType frameSpeedType)
    {
        Init(data, showId, categoryId);
        if (frameSpeedType == EFrameSpeedType.EPassive)
            SetShowImmediately();
    }

    protected override void OnUpdate(float deltaTime)
    {
        // The clock moves after its use, so the first update is at 0. With speed 0.2 and a fade-in
        // of 0.1 seconds, time 0.05 gives 1 - 0.8 * 0.5 = 0.6.
        Host!.SetAttrBattleFrameSpeed(PaceFades.At(updatePassedTime_, Data.BaseShare.duration, Data.Share.Speed, Data.Share.FadeInTime, Data.Share.FadeOutTime));
        updatePassedTime_ += deltaTime;
    }

    protected override void OnStop() => Host!.SetAttrBattleFrameSpeed(1);

    public override void OnRecycle()
    {
        base.OnRecycle();
        updatePassedTime_ = 0;
    }
}
