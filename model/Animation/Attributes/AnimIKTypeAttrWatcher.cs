/*
 * Copies the IK type attribute to the limb component, at creation and when either watched
 * attribute changes; the close attribute only triggers the copy.
 */
namespace Orvex.ZGame;

/// <summary>Where feet and hands go besides their clips.</summary>
public sealed class AnimIKTypeAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EAttrModelType.EModelAnimIKType, EAttrModelType.EModelAnimIKClose);

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        if (Model.AnimIKComp is { } limbs)
            limbs.IKType = (EAnimIKType)Model.GetAttr<int>(EAttrModelType.EModelAnimIKType);
    }
}
