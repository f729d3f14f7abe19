/*
 * Binds EGhost records to ZGhostShowInfo and opts out of passive plays.
 */
namespace Orvex.ZGame;

public sealed class GhostShowComp : ZShowComp<ZGhostShowInfo, GhostData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EGhost;
    protected override bool PlaysPassive => false;
}
