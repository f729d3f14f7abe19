/*
 * Marks a monster Down while the player's pressing attribute is above 0 and he has the greater
 * share of health left, and None otherwise.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Marks monsters that are worse off than the player.</summary>
public sealed class MonsterBePressWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrHp), ZAttrCreator.ToIndex(EAttrType.AttrMaxHp)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged() => Mark(Host);

    public static void Mark(ZEntity monster)
    {
        // Without a player, or for a friendly monster, the old mark stays as it is.
        if (ZEntityMgr.Instance.PlayerEnt is not { } player || ZCampMgr.Instance.IsFriendly(player, monster))
            return;
        using var writer = AttrComponentUtil.GetWriter<TalentComponent>(monster);
        // A player with 80 of 100 (0.8) marks a monster with 300 of 500 (0.6); equal shares give
        // None.
        writer.Value.Value = player.GetAttr<int>(EAttrType.AttrPressingOpen) > 0 && ShareOf(player) > ShareOf(monster) ? EHudTalent.Down : EHudTalent.None;
    }

    /// <summary>
    /// The cast comes before the division, as whole numbers would give 0 for anything short of full
    /// health.
    /// </summary>
    static float ShareOf(ZEntity entity) => (float)entity.GetAttr<long>(EAttrType.AttrHp) / entity.GetAttr<long>(EAttrType.AttrMaxHp);
}
