namespace Orvex.ZGame;

/// <summary>Whether feet reach for the ground from now on.</summary>
public sealed class ZFootFlagInfo : ZShowInfo<ZFootFlagInfo, FootFlagData>
{
    protected override void OnShow() => Host!.SetFootFlag(Data.Share.FootFlag);
}
