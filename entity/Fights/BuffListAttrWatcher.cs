/*
 * Sets the host's TalentComponent to Up if it is the player or on his team and EntityBuffHasTag
 * finds LogicTagUP, at creation and whenever ENowBuffList changes. Hosts without the component are
 * skipped.
 */
namespace Orvex.ZGame;

/// <summary>Marks the player's friends who are stronger than usual.</summary>
public sealed class BuffListAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrLocalType.ENowBuffList)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        if (!Host.PureComponents.Has<TalentComponent>())
            return;
        var isFriend = Host.IsPlayer || ZCampMgr.Instance.IsTeam(Host, ZEntityMgr.Instance.PlayerEnt);
        using var writer = AttrComponentUtil.GetWriter<TalentComponent>(Host);
        // None is written too, which clears an earlier Up.
        writer.Value.Value = isFriend && TagManager.Instance.EntityBuffHasTag(Host.Uuid, (int)ELogicTag.LogicTagUP) ? EHudTalent.Up : EHudTalent.None;
    }
}
