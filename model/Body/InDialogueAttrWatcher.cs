namespace Orvex.ZGame;

public sealed class InDialogueAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex { get; } = WatchedAttrs.Of(EAttrModelType.EModelInDialog);

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged() => Model.InDialogue = Model.GetAttr<bool>(EAttrModelType.EModelInDialog);
}
