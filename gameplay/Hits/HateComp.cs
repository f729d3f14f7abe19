using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Knows who goes for the player.</summary>
public sealed class HateComp : ZComponent
{
    readonly ZHashSet<long> hateSet_ = ZHashSet<long>.Rent();

    public override void OnDestroy() => hateSet_.Clear();

    /// <summary>The server tells of all of them anew.</summary>
    public void OnChange(RepeatedField<long> entityIds)
    {
        hateSet_.Clear();
        foreach (var uuid in entityIds)
            hateSet_.Add(uuid);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.HateListChange, hateSet_);
    }

    public bool CheckIsHated(long uuid) => hateSet_.Contains(uuid);
}
