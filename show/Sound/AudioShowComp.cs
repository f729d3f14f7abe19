/*
 * Plays the sounds in a skill's show data, both for the one who uses the skill and for hits. Each
 * way in first notes the attacker and whether the skill is passive, because the later steps, Start
 * and Init, get neither as an argument and read them from the fields. Start then drops records
 * that don't suit the case.
 */
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

[SupportBeAttacked]
public sealed class AudioShowComp : ZShowComp<ZAdareShowInfo, AudioData>
{
    /// <summary>
    /// Handed to each sound's info by Init; 0 when the host plays its own skill.
    /// </summary>
    long attacker_;
    bool isPassive_;

    public override bool IsPlayBeHitAdvance => true;
    protected override EShowDataAssetType Kind => EShowDataAssetType.EAudio;

    /// <summary>Bodies that are held at one moment are silent.</summary>
    public override void Play(ZShowDataCore showDataCore, long showId, int categoryId, bool isPassive)
    {
        // A persist time of about -1 means not held, and so does a missing attribute.
        if (Show.Host.TryGetAttr<float>(EAttrModelType.EModelAnimPersistTime, out var held) && !Mathf.Approximately(held, -1))
            return;
        (attacker_, isPassive_) = (0, isPassive);
        base.Play(showDataCore, showId, categoryId, isPassive);
    }

    public override void PlayBeHit(ZShowDataCore? showDataCore, long showId, int categoryId, int hitIndex, SyncDamageInfo? damageInfo, List<Vector3> hitPosList, float passedTime)
    {
        (attacker_, isPassive_) = (damageInfo?.AttackerUuid ?? Show.ShowContext.AttackerUuid, false);
        // Two hit positions start the sounds twice; no positions or no data start none.
        for (var i = 0; i < hitPosList.Count && showDataCore is not null; i++)
            Start(showDataCore, Show.ShowContext.AttackerUuid, showId, categoryId, false, Any, hitIndex);
    }

    protected override void Start(AudioData record, long showId, int categoryId)
    {
        // Nobody would end the loop of a hit.
        if (!(isPassive_ && record.BaseShare.isPassiveIgnore) && (record.BaseShare.isAttack || !record.BaseShare.IsLoop))
            base.Start(record, showId, categoryId);
    }

    protected override void Init(ZAdareShowInfo info, AudioData record, long showId, int categoryId) => info.Init(record, showId, categoryId, attacker_);
}
