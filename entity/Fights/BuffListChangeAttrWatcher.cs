/*
 * Gathers the base ids of the player's changed and deleted buffs and fires them together as one
 * BattleResListChanged event of type SkillCostBuff.
 */
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Some skills cost buffs: tells which have changed.</summary>
public sealed class BuffListChangeAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrLocalType.EChangedBuffList), ZAttrCreator.ToIndex(EAttrLocalType.EDelBuffList)];

    /// <summary>
    /// One list serves all calls. It is handed out itself and emptied right after firing, so a
    /// listener that needs the ids later has to copy them.
    /// </summary>
    readonly List<int> buffCfgList_ = [];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    public override void OnAttrChanged()
    {
        if (!Host.IsPlayer)
            return;
        if (Host.GetAttr<ZList<BuffItem>?>(EAttrLocalType.EChangedBuffList) is { } changed)
            foreach (var buff in changed)
                buffCfgList_.Add(buff.BuffBaseId);
        if (Host.GetAttr<ZList<BuffDeleteData>?>(EAttrLocalType.EDelBuffList) is { } removed)
            foreach (var buff in removed)
                buffCfgList_.Add(buff.BuffBaseId);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.BattleResListChanged, ESkillCostType.SkillCostBuff, buffCfgList_);
        buffCfgList_.Clear();
    }
}
