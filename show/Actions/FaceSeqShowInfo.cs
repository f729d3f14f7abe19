/*
 * Gives the host's model the record's emote while shown and emote 0 afterwards; without a model
 * nothing happens.
 */
namespace Orvex.ZGame;

public sealed class FaceSeqShowInfo : ZShowInfo<FaceSeqShowInfo, FaceSeqData>
{
    protected override void OnShow() => Host?.Model?.SetAttrEmoteInfo(Data.Share.Id, 0, false, true, 0, false, false, false);
    protected override void OnStop() => Host?.Model?.SetAttrEmoteInfo(0, 0, false, true, 0, false, false, false);
}
