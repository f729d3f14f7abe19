namespace Orvex.ZGame;

/// <summary>Ends effects of the same show that carry its tag.</summary>
public sealed class StopEffectShowInfo : ZShowInfo<StopEffectShowInfo, StopEffectData>
{
    protected override void OnShow() => Host!.FireEvent(EEventLocalType.StopEffectClipByTag, ShowId, ShowUuid, Data.Share.showTag);
}
