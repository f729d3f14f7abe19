/*
 * Starts pull effects through the shared base, but not for passive plays.
 */
namespace Orvex.ZGame;

public sealed class PullEffectShowComp : ZShowComp<PullEffectShowInfo, PullEffectData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EPullEffect;
    protected override bool PlaysPassive => false;
}
