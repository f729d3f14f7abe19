/*
 * Lets the mount table set the first mounts, then refreshes MountComp, if there is one, when a
 * watched mount changes.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>What hangs on the body.</summary>
public sealed class CombineMountAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Between(EModelCMountBack, EModelCMountFree);

    protected override void OnInit() => ZModelTableMgr.Instance.InitMountAttrByTable(Model);

    public override void OnAttrChanged() => Model.MountComp?.RefreshData();
}
