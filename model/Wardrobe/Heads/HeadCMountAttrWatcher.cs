/*
 * Sets nothing at the start; a change of face wear, mouth wear or their colours only refreshes
 * HeadCMountComp, if present.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Masks and what covers mouths.</summary>
public sealed class HeadCMountAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelCMountFaceWear, EModelCMountMouthWear, EModelFaceWearColor, EModelMouthWearColor);

    public override void OnAttrChanged() => Model.HeadCMountComp?.RefreshData();
}
