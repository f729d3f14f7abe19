/*
 * Binds ECurveTimeScale records to ZCurveTimeScaleShowInfo, valid only where the host is a player.
 */
namespace Orvex.ZGame;

public sealed class CurveTimeScaleShowComp : ZShowComp<ZCurveTimeScaleShowInfo, CurveTimeScaleData>
{
    public override bool IsValid => Show.Host.IsPlayer;
    protected override EShowDataAssetType Kind => EShowDataAssetType.ECurveTimeScale;
    protected override bool PlaysPassive => false;
}
