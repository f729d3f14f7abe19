/*
 * Posts the sound of its record as an event on the host, either when the show begins or, with
 * isPostOnStop, when it ends. The Uuid of the posted sound is kept so that OnStop can end a loop
 * with a fade; a sound that does not loop gets no stop from here. OnRecycle clears the fields, so
 * that nothing carries over to a next use.
 */
namespace Orvex.ZGame;

/// <summary>Lets the host's body make the sound of one record.</summary>
public sealed class ZAdareShowInfo : ZShowInfo<ZAdareShowInfo, AudioData>
{
    const int FadeMilliseconds = 500;

    ulong audioUuid_;
    long attackerId_;

    /// <param name="attackerUuid">0 for sounds of whoever acts</param>
    public void Init(AudioData data, long showId, int categoryId, long attackerUuid)
    {
        attackerId_ = attackerUuid;
        Init(data, showId, categoryId);
    }

    protected override void OnShow()
    {
        if (!Data.Share.isPostOnStop && (!Data.Share.isMainRoleOnly || IsMainRole(Host!)))
            audioUuid_ = Post(Data.BaseShare.IsLoop);
    }

    protected override void OnStop()
    {
        // Posted here it is never a loop, as no later stop would end it.
        if (Data.Share.isPostOnStop)
            Post(false);
        else if (Data.BaseShare.IsLoop && audioUuid_ != 0)
            Host!.FireEvent(EEventLocalType.StopAudio, audioUuid_, FadeMilliseconds);
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        (audioUuid_, attackerId_) = (0, 0);
    }

    /// <summary>
    /// Compares the exact type, so a class derived from CharEnt does not pass unless IsPlayer
    /// holds.
    /// </summary>
    static bool IsMainRole(ZEntity host) => (host.IsPlayer || host.GetType() == typeof(CharEnt)) && !host.GetIsInShapeShift();

    ulong Post(bool isLoop)
    {
        var share = Data.Share;
        var sound = AudioEventData.Get(share.eventName ?? "", isLoop, !Data.BaseShare.isAttack, ShowContext.HurtIsFromPlayer, attackerId_, share.isNeedLimit, share.limitTime, share.limitCount);
        Host!.FireEvent(EEventLocalType.PlayAudio, sound);
        return sound.Uuid;
    }
}
