using Zproto;

namespace Orvex.ZGame;

/// <summary>A scene may exist several times in the same place. Entities in another one than the player's are not there for it.</summary>
public sealed class SceneDimensionAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrLayer)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        checkSameSceneDimension(Host);
        if (Host.IsPlayer)
            foreach (var entity in ZEntityMgr.Instance.EntityDict.Values)
                checkSameSceneDimension(entity);
    }

    static void checkSameSceneDimension(ZEntity entity) =>
        entity.IsSameSceneDimension = entity.IsPlayer
            || ZEntityMgr.Instance.PlayerEnt is { } player && entity.GetAttr<int>(EAttrType.AttrLayer) == player.GetAttr<int>(EAttrType.AttrLayer);
}
