/*
 * Starts and stops the sounds of a model on its emitter. Requests come in through onPlayAudio and
 * go to doPlayAudio, which picks the listener's side and then plays a hit or a sound of the
 * model's own. Loops that play are kept by the id of their request so that onStopAudio and stopAll
 * can find them; an id of 0 from the sound manager is never kept.
 */
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Orvex.ZAdare;

namespace Orvex.ZGame;

// What sounds. Loops that are asked for before the body is there wait for it; all else is then missed.
partial class AudioComp
{
    const string SidesGroup = "PlayerSwitch", OwnSide = "p1", OtherSide = "p3", PunchGroup = "PunchSwitch";
    const string OthersParameter = "P3_Volume";
    const float HitCoolDown = 0.2f, Full = 100;
    const int MostHits = 2, UnloadFade = 500;

    readonly List<AudioEventData> pendingAudioList_ = [];

    /// <summary>Playing loops by the ids of their requests. None while nothing loops.</summary>
    ZDictionary<ulong, uint>? loopInstIdDict_;

    /// <summary>
    /// Waiting loops start without their limit, so playOwn takes them through PlayPreparedSound.
    /// Clearing the list keeps a later call from starting them again.
    /// </summary>
    protected override void OnLoadedFinished(bool isLodChange)
    {
        foreach (var data in pendingAudioList_)
            doPlayAudio(data with { IsNeedLimit = false });
        pendingAudioList_.Clear();
    }

    void onPlayAudio(AudioEventData data)
    {
        if (IsLoadFinished)
            doPlayAudio(data);
        else if (data.IsLoop)
            pendingAudioList_.Add(data);
    }

    void onStopAudio(ulong uuid, int fadeTime)
    {
        // A loop may be stopped while it still waits; left in the list, it would start once
        // loading finishes.
        pendingAudioList_.RemoveAll(data => data.Uuid == uuid);
        if (loopInstIdDict_ != null && loopInstIdDict_.TryGetValue(uuid, out var playing))
        {
            ZAdareMgr.Instance.StopLoop(playing, fadeTime);
            loopInstIdDict_.Remove(uuid);
            // The dictionary goes back to its pool with the last loop, and doPlayAudio rents one
            // for the next.
            if (loopInstIdDict_.Count == 0)
                ZDictionary<ulong, uint>.Return(ref loopInstIdDict_);
        }
    }

    uint doPlayAudio(in AudioEventData data)
    {
        var isOwn = IsOfPlayer(data);
        // Set before anything plays, so that the sound starts with the switch of its side.
        SetSwitch(SidesGroup, isOwn ? OwnSide : OtherSide, true);
        var playing = data.IsBeHit ? playHit(data) : playOwn(data);
        if (playing != 0 && isOwn)
            ZAdareMgr.Instance.SetRTPCValue(OthersParameter, Full, playing);
        if (data.IsLoop && playing != 0)
            (loopInstIdDict_ ??= ZDictionary<ulong, uint>.Rent(8)).Add(data.Uuid, playing);
        return playing;
    }

    /// <summary>
    /// True for a hit by the player, for a model marked as the player's, or for a host that belongs
    /// to the player or is the vehicle they ride.
    /// </summary>
    bool IsOfPlayer(in AudioEventData data) =>
        data.IsBeHit && data.IsHurtFromPlayer || isOfPlayer_ || Model.Host is { } host && (host.IsBelongPlayer || host.IsPlayerRideVehicle);

    /// <summary>What was hit answers with the sound of who hit it.</summary>
    uint playHit(in AudioEventData data)
    {
        // Compares the exact type, so hosts of classes derived from MonsterEnt set no switch here.
        if (Model.Host is { } host && host.GetType() == typeof(MonsterEnt)
            && ZGlobalMgr<Global>.Instance.FleshyAudioEnum.TryGetValue(host.GetAttr<int>(EAttrLocalType.EFleshyType), out var flesh) && !string.IsNullOrEmpty(flesh))
            SetSwitch(PunchGroup, flesh, true);
        // An attacker that is gone leaves the prefix null, and the event path is then used alone.
        var prefix = ZEntityMgr.Instance.TryGetEntity(data.AttackerUuid, out var attacker) ? attacker.Model?.AudioComp?.EventPreFix : null;
        return ZAdareMgr.Instance.PlayHitSound(prefix + data.EventPath, data.AttackerUuid, emitter_, HitCoolDown, MostHits);
    }

    uint playOwn(in AudioEventData data)
    {
        var name = EventPreFix.Length > 0 ? EventPreFix + data.EventPath : data.EventPath;
        // Limited sounds use the request's own time and count, where hits use the constants above.
        // They return before the layer parameter is set.
        if (data.IsNeedLimit)
            return ZAdareMgr.Instance.PlayHitSound(name, data.AttackerUuid, emitter_, data.LimitTime, data.LimitCount);
        var playing = ZAdareMgr.Instance.PlayPreparedSound(name, emitter_);
        if (playing != 0 && !IsInPlayerLayer)
            ZAdareMgr.Instance.SetRTPCValue(LayerParameter, OtherLayer, playing);
        return playing;
    }

    /// <summary>
    /// Fades out the loops that play; requests still waiting are left alone.
    /// </summary>
    void stopAll()
    {
        if (loopInstIdDict_ == null)
            return;
        foreach (var (_, playing) in loopInstIdDict_)
            ZAdareMgr.Instance.StopLoop(playing, UnloadFade);
        ZDictionary<ulong, uint>.Return(ref loopInstIdDict_);
    }
}
