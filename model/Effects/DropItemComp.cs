using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Loot shines, the better the brighter.</summary>
public sealed class DropItemComp : ZModelComp
{
    const string EFFECT_ADDR_PREFIX = "effect/common/p_fx_dropprops_0", Point = "ep_root_eff_point";

    long effectIdCache_;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;
    public override EEntityType? OnlyFor => EEntityType.EntDrop;

    protected override void OnLoaded()
    {
        if (Model.Host!.GetAttr<Item>(EAttrType.AttrItemData) is { } item && ItemTableBase.Rows.TryGetValue(item.ConfigId, out var row, false))
            effectIdCache_ = Model.PlayLasting($"{EFFECT_ADDR_PREFIX}{row.Quality + 1}", Point);
    }

    protected override void OnUnload() => ShowEffects.Remove(ref effectIdCache_);
}
