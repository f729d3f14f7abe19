/*
 * Colours the right and the left weapon from an attribute each; both are applied again on every
 * change, whichever attribute caused it.
 */
using DAraz.Pool.Collections;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>The colours of weapons; none gives them back their own.</summary>
public sealed class ModelMatWeaponAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelCMountWeaponRColor, EModelCMountWeaponLColor);

    public override void OnAttrChanged()
    {
        Apply(EModelCMountWeaponRColor, (uint)EModelRenderMask.WeaponR);
        Apply(EModelCMountWeaponLColor, (uint)EModelRenderMask.WeaponL);
    }

    void Apply(EAttrModelType type, uint weapon)
    {
        // A null list and an empty one both fail this pattern, so either of them resets that
        // weapon's colour.
        if (Model.GetAttr<ZList<Vector3>>(type) is { Count: > 0 } colors)
            Model.RenderComp?.SetMountColor(colors, weapon);
        else
            Model.RenderComp?.ResetMountColor(weapon);
    }
}
