/*
 * Mirrors the dialogue attribute of a model into its InDialogue flag whenever that attribute
 * changes.
 */
namespace Orvex.ZGame;

public sealed class InDialogueAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EAttrModelType.EModelInDialog);

    public override void OnAttrChanged() => Model.InDialogue = Model.GetAttr<bool>(EAttrModelType.EModelInDialog);
}
