/*
 * Keeps what is known of each damaged part of the host and gathers changes, to tell of them in
 * Update. SetDamagedPartInfo takes the reports and notes which parts changed in state or health;
 * HurtComp finds parts through TryGetDamagedPartInfo and stamps them as struck. Update lets that
 * stamp run out, sends the looks to the model and publishes the health changes.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>How the parts of a monster's body fare.</summary>
public sealed class BodyPartComp : ZComponent, IUpdate
{
    readonly Dictionary<int, DamagedBodyPartInfo> damagedPartDict_ = [];
    readonly List<DamagedBodyPartInfo> hpChangedList_ = [];
    bool isStateChanged_;

    public override bool CheckValid() => Host.IsBodyPart;

    public override void OnDestroy()
    {
        damagedPartDict_.Clear();
        hpChangedList_.Clear();
        isStateChanged_ = false;
    }

    public void SetDamagedPartInfo(IEnumerable<ActorBodyPartInfo> pbParts)
    {
        foreach (var part in pbParts)
        {
            if (!damagedPartDict_.TryGetValue(part.PartId, out var info))
            {
                // A part seen for the first time counts as a change of state, not of health.
                damagedPartDict_.Add(part.PartId, info = new());
                isStateChanged_ = true;
            }
            else
            {
                isStateChanged_ |= info.State != part.State;
                if (info.Hp != part.Hp && !hpChangedList_.Contains(info))
                    hpChangedList_.Add(info);
            }
            // Comes last, because the comparisons above need the old state and health. Health
            // going from 100 to 80 to 60 between two updates lists the part once, and it then
            // holds 60.
            info.Parse(part);
        }
    }

    public bool TryGetDamagedPartInfo(int partId, [NotNullWhen(true)] out DamagedBodyPartInfo? info) => damagedPartDict_.TryGetValue(partId, out info);

    public void Update(float deltaTime)
    {
        var now = ZServerTime.Instance.GetServerTime();
        foreach (var (_, part) in damagedPartDict_)
            if (part.BeHitTime != 0)
            {
                // With a duration of 300, a part struck 200 ago still shows it; at 300 it stops,
                // its time goes back to 0 and later updates skip it until the next blow.
                var isBeingHit = now - part.BeHitTime < ZGlobalMgr<Global>.Instance.BodyPartHurtStateDuration;
                isStateChanged_ |= isBeingHit != part.IsBeingHit;
                (part.IsBeingHit, part.BeHitTime) = (isBeingHit, isBeingHit ? part.BeHitTime : 0);
            }
        if (isStateChanged_)
            sendStateChangeEvt();
        isStateChanged_ = false;
        if (hpChangedList_.Count == 0)
            return;
        GlobalBroker.GetPublisher<OnPartChangeEvent>().Publish(new(Host, hpChangedList_));
        hpChangedList_.Clear();
    }

    /// <summary>Tells the body how each of its parts looks.</summary>
    void sendStateChangeEvt()
    {
        var states = ZList<Vector4>.Rent();
        foreach (var (_, part) in damagedPartDict_)
        {
            if (part.ShaderIndex < 0)
                continue;
            // Index 3 in an empty list first adds four zero vectors; an index that no part claims
            // stays zero.
            while (states.Count <= part.ShaderIndex)
                states.Add(default);
            // X marks an injured part, Y one that was just struck, Z a dead one.
            states[part.ShaderIndex] = part.State switch
            {
                BodyPartState.BodyPartStateInjury => new(1, part.IsBeingHit ? 1 : 0, 0, 0),
                BodyPartState.BodyPartStateDead => new(0, 0, 1, 0),
                _ => default,
            };
        }
        Host.Model?.SetAttr(EAttrModelType.EModelPartStateChange, states);
        states.Recycle();
    }
}
