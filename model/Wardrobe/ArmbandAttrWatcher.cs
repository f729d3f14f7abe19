/*
 * Refreshes the model's armband component, if there is one, when the watched attribute changes.
 */
namespace Orvex.ZGame;

public sealed class ArmbandAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EAttrModelType.EModelCMountArmBand);

    public override void OnAttrChanged() => Model.ArmbandComp?.RefreshData();
}
