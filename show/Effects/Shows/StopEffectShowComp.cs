/*
 * Starts records that stop other effects, but not for passive plays.
 */
namespace Orvex.ZGame;

public sealed class StopEffectShowComp : ZShowComp<StopEffectShowInfo, StopEffectData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EStopEffect;
    protected override bool PlaysPassive => false;
}
