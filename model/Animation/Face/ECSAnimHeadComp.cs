/*
 * Connects a model's face to a head that is known by its ECSUid, through a pooled
 * ECSAnimHeadController. FindController rents a controller and keeps it as long as the head stays
 * the same, and TakeTemplate attaches the loaded template to the head before the controller plays
 * it. The field shown remembers what is attached, and is cleared when the head changes or the
 * template is detached.
 */
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The face of a head that is drawn with the crowd.</summary>
public sealed class ECSAnimHeadComp : AnimHeadCompBase
{
    readonly HeldStates animHeadTpl_ = new();
    ECSAnimHeadController? controller_;
    Hash128 shown;

    private protected override IAnimHeadController? FindController()
    {
        var head = (Model.HeadComp?.HeadScenode as ECSZModelScenode)?.ECSUid ?? 0;
        // The test for 0 keeps a model without a head from matching a recycled controller, whose
        // ECSUid is 0 as well.
        if (controller_?.ECSUid == head && head != 0)
            return controller_;
        controller_?.Enabled = false;
        shown = default;
        return controller_ = head == 0 ? null : ECSAnimHeadController.Rent(head);
    }

    private protected override async VeltTask LoadTemplate(string? address) => await animHeadTpl_.Load(address, true, Detach);

    private protected override void ReleaseTemplate()
    {
        animHeadTpl_.Release(Detach);
        controller_ = null;
    }

    private protected override bool TakeTemplate(IAnimHeadController face, bool playCurrent)
    {
        if (controller_ == null || animHeadTpl_.Value == default)
            return false;
        // A template that is not attached yet is played even without playCurrent; an attached one
        // is replayed on demand.
        if (shown != animHeadTpl_.Value)
            ECSModelResourceManager.AddStateTemplate(controller_.ECSUid, shown = animHeadTpl_.Value, false);
        else if (!playCurrent)
            return true;
        controller_.SetTransitions();
        return true;
    }

    void Detach(Hash128 template)
    {
        if (controller_ != null)
            ECSModelResourceManager.RemoveStateTemplate(controller_.ECSUid, template);
        shown = default;
    }
}
