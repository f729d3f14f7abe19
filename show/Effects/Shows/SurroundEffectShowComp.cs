/*
 * Starts surround effects through the shared base, leaving out passive plays.
 */
namespace Orvex.ZGame;

public sealed class SurroundEffectShowComp : ZShowComp<ZSurroundEffectShowInfo, SurroundEffectData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ESurroundEffect;
    protected override bool PlaysPassive => false;
}
