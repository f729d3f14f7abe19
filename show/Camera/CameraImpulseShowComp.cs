/*
 * Plays camera impulses, with passive play turned off; those marked onlyCaster start only if the
 * host is the player.
 */
namespace Orvex.ZGame;

public sealed class CameraImpulseShowComp : ZShowComp<ZCameraImpulseShowInfo, CameraImpulseData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ECameraImpulse;
    protected override bool PlaysPassive => false;

    protected override void Start(CameraImpulseData record, long showId, int categoryId)
    {
        if (!record.Share.onlyCaster || Show.Host.IsPlayer)
            base.Start(record, showId, categoryId);
    }
}
