/*
 * Works out the rank to show and stores it in MonsterRank on the host. OnCreate chooses between
 * the monster's own rank and the player's, and OnAttrChanged relies on that choice each time. When
 * the result differs, a boss fires a world event and others ask for a display refresh.
 */
using Halvor;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The rank that a monster shows. In some places it is that of the player.</summary>
public sealed class MonsterRankWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrMonsterRank), ZAttrCreator.ToIndex(EAttrType.AttrIsMonsterRankEnable)];

    bool isShowFakeRank_;

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate()
    {
        var isFake = false;
        isShowFakeRank_ = false;
        // The layer goes first, and the dungeon is asked only if the layer shows nothing fake. A
        // row with IsShowFakeAttr but not IsLoadRank marks the level as fake and still keeps the
        // monster's own rank.
        if (VisualLayerBase.Rows.TryGetValue(ZWorld.Instance.VisualLayer, out var layer, false) && layer.IsShowFakeAttr)
            (isFake, isShowFakeRank_) = (true, layer.IsLoadRank);
        else if (ZWorld.Instance.GetWorldAttr<int>(EAttrType.AttrSceneLevelId) is not 0 and var level
            && DungeonsTableBase.Rows.TryGetValue(level, out var dungeon, false) && dungeon.IsShowFakeAttr)
            (isFake, isShowFakeRank_) = (true, dungeon.IsLoadRank);
        Host.SetAttr(EAttrLocalType.MonsterLevelIsFake, isFake);
        OnAttrChanged();
    }

    public override void OnAttrChanged()
    {
        // Without a player the borrowed rank is 0. An own rank of 3 also shows as 0 until its
        // enable attribute is above 0.
        var rank = isShowFakeRank_ ? (int)(ZEntityMgr.Instance.PlayerEnt?.GetAttr<uint>(EAttrType.AttrShowRankStar) ?? 0)
            : Host.GetAttr<int>(EAttrType.AttrIsMonsterRankEnable) > 0 ? Host.GetAttr<int>(EAttrType.AttrMonsterRank) : 0;
        if (Host.GetAttr<int>(EAttrLocalType.MonsterRank) == rank)
            return;
        Host.SetAttr(EAttrLocalType.MonsterRank, rank);
        if (Host.IsBoss)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.BossRankRefreshed, Host.Uuid);
        else
            GlobalBroker.GetPublisher<OnHudRefresh>().Publish(new(Host));
    }
}
