/*
 * Shows the effect named in the host's model row while the player's AttrInsightFlag is above 0.
 * Creation and every PlayerInsightAttrChange event run the same handler, which takes away the
 * former effect before it decides on a new one. Hosts other than monsters, NPCs and scene objects
 * have no binding point and get none.
 */
using Halvor;
using Orvex.ZEffect;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What only a player in insight sees of monsters, people and things.</summary>
public sealed class InsightComp : ZComponent
{
    const int Forever = -1;

    /// <summary>
    /// Kept in a field so that OnDestroy unregisters the very handler that OnCreate registered.
    /// </summary>
    readonly ZEventHandler onInsightChange_;
    long insightEffectUuid_;

    public InsightComp() => onInsightChange_ = new(OnInsightChange);

    /// <summary>Villagers stand in tables of the client.</summary>
    public override bool CheckValid() => Host.SourceType is EEntitySourceType.EntitySourceServer or EEntitySourceType.EntitySourceClient;

    public override void OnCreate()
    {
        // The event tells only of later changes, so the present state is applied once here.
        OnInsightChange();
        ZWorld.Instance.RegWorldEvent(EEventLocalType.PlayerInsightAttrChange, onInsightChange_);
    }

    public override void OnDestroy() => ZWorld.Instance.UnregWorldEvent(EEventLocalType.PlayerInsightAttrChange, onInsightChange_);

    void OnInsightChange()
    {
        var point = Host.EntType switch
        {
            EEntityType.EntMonster => "ep_root_eff_point",
            EEntityType.EntNpc or EEntityType.EntSceneObject => "root_point",
            _ => null,
        };
        if (point == null)
            return;
        // Comes before the checks: a flag that fell to 0 ends with no effect, and a repeated event
        // does not leave two.
        StopInsightEffect();
        if (ZEntityMgr.Instance.PlayerEnt is not { } player || player.GetAttr<int>(EAttrType.AttrInsightFlag) <= 0
            || !ModelTableBase.Rows.TryGetValue(Host.ModelId, out var model, true) || string.IsNullOrEmpty(model.ModelEffect))
            return;
        var context = EffectContext.Rent(model.ModelEffect, EEffectType.Normal, EShowInfoType.EAttack);
        (context.BindTrans, context.DestroyTime) = (point, Forever);
        insightEffectUuid_ = context.Uid;
        ZEffectManager.Instance.AddEffect(Host, context);
    }

    void StopInsightEffect()
    {
        if (insightEffectUuid_ > 0 && !Host.IsDestroying)
            Host.FireEvent(EEventLocalType.EffectDelete, insightEffectUuid_);
        insightEffectUuid_ = 0;
    }
}
