/*
 * Turns the overdrive flag into a dissolution power for the monster renderer, 0 while it is set
 * and 1 otherwise.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Great monsters that lose their calm.</summary>
public sealed class ModelOverdriveAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelOverdrive);

    public override void OnAttrChanged() => Model.RenderComp?.SetBossDissolution(Model.GetAttr<bool>(EModelOverdrive) ? 0 : 1);
}
