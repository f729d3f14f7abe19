/*
 * Keeps a model's entry in the sharing of levels in step with its visibility, and applies its
 * level limit again after each reported change of the watched attributes.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>How fine the model may be, and whether it is there at all.</summary>
public sealed class ModelLodAttrWatcher : ZModelAttrWatcher
{
    bool wasInvisible;

    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EAttrModelType.EModelLod, EModelInvisible);

    protected override void OnCreate() => wasInvisible = Model.GetAttr<bool>(EModelInvisible);

    public override void OnAttrChanged()
    {
        var isInvisible = Model.GetAttr<bool>(EModelInvisible);
        // A change of level ends up here as well; without the remembered flag it would remove or
        // add the entry again.
        if (isInvisible != wasInvisible && Model.Host != null)
        {
            if (isInvisible)
                ZModelLodManager.Instance.RemoveDisplay(Model.Uuid);
            else
                Model.InitLod();
        }
        wasInvisible = isInvisible;
        Model.ApplyLodLimit();
    }
}
