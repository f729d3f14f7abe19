/*
 * Plays face sequence records as incompatible with one another, with passive play turned off.
 */
namespace Orvex.ZGame;

/// <summary>One expression at a time.</summary>
public sealed class FaceSeqShowComp : ZShowComp<FaceSeqShowInfo, FaceSeqData>
{
    public override bool IsIncompatible => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EFaceSeq;
    protected override bool PlaysPassive => false;
}
