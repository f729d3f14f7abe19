/*
 * Hands changed template overrides to the body, and only then replays its current state, so that
 * the replay can use the new entries.
 */
namespace Orvex.ZGame;

/// <summary>Other entries of the templates.</summary>
public sealed class AnimStateOverrideAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EAttrModelType.EModelAnimOverrideList);

    public override void OnAttrChanged()
    {
        if (Model.AnimComp is not { } body)
            return;
        body.ChangeAnimStateOverride();
        body.PlayCurrentState(false, false);
    }
}
