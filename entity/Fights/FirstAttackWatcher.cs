/*
 * Publishes OnHpChangeEvent for a host from the server, at creation and when AttrFirstAttack
 * changes, provided its AttrId has a hunt table row of type 2. Without such a row nothing is
 * published.
 */
using Halvor;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Some hunted monsters are named after their first wound.</summary>
public sealed class FirstAttackWatcher : ZEntityAttrWatcher
{
    const int Hunted = 2;

    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrFirstAttack)];

    protected internal override bool IsValid => Host.SourceType == EEntitySourceType.EntitySourceServer;

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        if (MonsterHuntListTableBase.Rows.TryGetValue(Host.GetAttr<int>(EAttrType.AttrId), out var row, false) && row.Type == Hunted)
            GlobalBroker.GetPublisher<OnHpChangeEvent>().Publish(new(Host));
    }
}
