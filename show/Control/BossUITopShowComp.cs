/*
 * Ties EBossUITop records to their show, for hosts that are bosses and with passive play off.
 */
namespace Orvex.ZGame;

public sealed class BossUITopShowComp : ZShowComp<ZBossUITopShowInfo, BossUITopShowData>
{
    public override bool IsValid => Show.Host.IsBoss;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EBossUITop;
    protected override bool PlaysPassive => false;
}
