/*
 * Drives a head that has a ZAnimHeadController on its scene object, by finding that controller and
 * holding the template asset that it is given.
 */
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>The face of a head that is an object of the scene.</summary>
public sealed class AnimHeadComp : AnimHeadCompBase
{
    readonly HeldAsset<ZAnimHeadTemplate> animHeadTpl_ = new();

    private protected override IAnimHeadController? FindController() => ZModelScenode.Find<ZAnimHeadController>(Model.HeadComp?.HeadScenode);

    private protected override async VeltTask LoadTemplate(string? address) => await animHeadTpl_.Load(address, allowFail: true);

    private protected override void ReleaseTemplate() => animHeadTpl_.Release();

    private protected override bool TakeTemplate(IAnimHeadController face, bool playCurrent)
    {
        // The cast fits because FindController looks for no other type.
        if (animHeadTpl_.Value is { } template)
            ((ZAnimHeadController)face).SetTransitions(template, playCurrent);
        // False while no template is loaded, and the base class then leaves eyes and sliders
        // alone.
        return animHeadTpl_.Value != null;
    }
}
