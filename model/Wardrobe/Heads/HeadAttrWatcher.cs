/*
 * Sets the head attribute from the table that fits the model type, and has HeadComp, if there is
 * one, refresh its data when that attribute changes.
 */
using Halvor;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>The object that the face is shown on.</summary>
public sealed class HeadAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelHead);

    protected override void OnInit()
    {
        if (!ZModelTableMgr.Instance.TryGetModelTmpletId(Model.GetAttr<int>(EModelID), out var id))
            return;
        var head = Model.ModelType switch
        {
            EModelType.EHuman => ModelHumanTableBase.Rows.TryGetValue(id, out var human) ? human.Head : null,
            EModelType.ENpc => ModelNpcTableBase.Rows.TryGetValue(id, out var npc) ? npc.Head : null,
            EModelType.EWpNpc => ModelWpNpcTableBase.Rows.TryGetValue(id, out var armed) ? armed.Head : null,
            _ => null,
        };
        // null means another model type or an id without a row; the attribute then keeps what it
        // had.
        if (head != null)
            Model.SetAttr(EModelHead, head);
    }

    public override void OnAttrChanged() => Model.HeadComp?.RefreshData();
}
