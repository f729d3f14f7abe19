namespace Orvex.ZGame;

/// <summary>Which foot treads. It decides with which one the next leap begins.</summary>
public sealed class ZFootFlagInfo : ZShowInfo<ZFootFlagInfo, FootFlagData>
{
    protected override void OnShow() => Host!.SetFootFlag(Data.Share.FootFlag);
}
