namespace Orvex.ZGame;

/// <summary>Whether hair, cloth and the like swing.</summary>
public sealed class DynamicBoneEnbaleAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EAttrModelType.EModelDynamicBoneEnabled);

    public override void OnAttrChanged() => Model.GetZModelComp<DynamicBoneComp>()?.Refresh();
}
