/*
 * Rebuilds the passenger list of VehicleComp on creation and when the passenger attribute changes;
 * a host without that component is passed over.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Others got on, or off.</summary>
public sealed class VehicleAttrWatcher : ZEntityAttrWatcher
{
    protected override uint[] CheckAttrIndex { get; } = [ZAttrCreator.ToIndex(EAttrType.AttrPassengerList)];

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged() => Host.GetComponent<VehicleComp>()?.UpdatePassengerList();
}
