/*
 * When the teammate list changes, goes through all entities and publishes OnHpChangeEvent for each
 * monster whose hunt row is of the TeamHunt type.
 */
using Halvor;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Has the health of monsters drawn again that teams hunt together.</summary>
public sealed class TeamListAttrWatcher : ZEntityAttrWatcher
{
    const int TeamHunt = 2;

    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrLocalType.ETeammateList)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    public override void OnAttrChanged()
    {
        var hunts = MonsterHuntListTableBase.Rows;
        // The entity type is tested first, so only monsters are looked up in the table; those
        // without a row are passed over.
        foreach (var (_, entity) in ZEntityMgr.Instance.EntityDict)
            if (entity.EntType == EEntityType.EntMonster && hunts.TryGetValue(entity.GetAttr<int>(EAttrType.AttrId), out var hunt, false) && hunt.Type == TeamHunt)
                GlobalBroker.GetPublisher<OnHpChangeEvent>().Publish(new(entity));
    }
}
