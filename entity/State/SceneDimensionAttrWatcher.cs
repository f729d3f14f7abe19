/*
 * Keeps IsSameSceneDimension in step with the layer attribute. A change on another entity touches
 * that entity alone, while the player's change compares all known entities with the new layer,
 * then switches the scene effect and tells SceneMgr.
 */
using DAraz;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A scene may exist several times in the same place. Entities in another one than the player's are not there for it.</summary>
public sealed class SceneDimensionAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrLayer)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate()
    {
        checkSameSceneDimension(Host);
        if (!Host.IsSameSceneDimension)
            SceneDimensionMgr.Instance.SetDimensionEntityVisible(Host);
    }

    public override void OnAttrChanged()
    {
        var layer = Host.GetAttr<int>(EAttrType.AttrLayer);
        // Without the dimension script nothing is compared or switched; a layer above 0 is logged,
        // 0 passes silently.
        if (SceneDimensionMgr.Instance.Mono == null)
        {
            if (layer > 0)
                ZDebug.LogError("次元脚本为空，场景{0}不支持切次元，请检查配置与场景资源", SceneMgr.Instance.SceneId);
            return;
        }
        checkSameSceneDimension(Host);
        if (!Host.IsPlayer)
        {
            SceneDimensionMgr.Instance.SetDimensionEntityVisible(Host);
            return;
        }
        foreach (var entity in ZEntityMgr.Instance.EntityDict.Values)
            checkSameSceneDimension(entity);
        SceneDimensionMgr.Instance.SetDimensionSceneEffect(layer);
        SceneMgr.Instance.OnDimensionChanged();
    }

    /// <summary>
    /// The player matches itself, and without a player nobody else matches. With the player on
    /// layer 2, an entity on 2 matches and one on 0 does not.
    /// </summary>
    static void checkSameSceneDimension(ZEntity entity) =>
        entity.IsSameSceneDimension = entity.IsPlayer
            || ZEntityMgr.Instance.PlayerEnt is { } player && entity.GetAttr<int>(EAttrType.AttrLayer) == player.GetAttr<int>(EAttrType.AttrLayer);
}
