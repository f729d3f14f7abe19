/*
 * Starts EFreeModel records when a stage plays, under the host's id, and when the host is hit,
 * under the attacker's.
 */
using Zproto;

namespace Orvex.ZGame;

[SupportBeAttacked]
public sealed class FreeModelShowComp : ZShowComp<ZFreeModelShowInfo, FreeModelShowData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.EFreeModel;

    /// <summary>For stages and for hits alike.</summary>
    public override void Play(ZShowDataCore showDataCore, long showId, int categoryId, bool isPassive)
    {
        // Records for attack and for no attack both start, so isPassive makes no difference.
        foreach (var isAttack in (ReadOnlySpan<bool>)[true, false])
            Start(showDataCore, Show.Host.Uuid, showId, categoryId, isAttack, categoryId, Any);
    }

    public override void PlayBeHit(ZShowDataCore? showDataCore, long showId, int categoryId, int hitIndex, SyncDamageInfo? damageInfo, List<Vector3> hitPosList, float passedTime)
    {
        // Only the number of positions counts: three of them start the records three times, none
        // starts nothing.
        for (var i = 0; i < hitPosList.Count && showDataCore is not null; i++)
            Start(showDataCore, Show.ShowContext.AttackerUuid, showId, categoryId, false, Any, hitIndex);
    }
}
