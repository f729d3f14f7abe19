/*
 * Serves fishing for crowd bodies: a controller is rented for the crowd id of the mounted node,
 * and the base class returns it through LetGo when rod or fish goes.
 */
using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>For bodies that are drawn with the crowd.</summary>
public sealed class ECSAnimFishingComp : AnimFishingCompBase
{
    readonly HeldCrowdClips clips = new();

    public override VeltTask PreLoadClips(ZList<string> clipNames) => clips.Load(clipNames);

    private protected override void ReleaseClips() => clips.Clear();

    /// <summary>
    /// A node of another kind, or one whose id is 0, gets no controller.
    /// </summary>
    private protected override IAnimController? ControllerOf(EAttrModelType mount) =>
        Model.MountComp?.GetModelScenode(mount) is ECSZModelScenode { ECSUid: var uid and not 0 } ? ECSAnimController.Rent(uid) : null;

    /// <summary>
    /// The cast holds because the base class fills its controller fields only from ControllerOf,
    /// which rents this type.
    /// </summary>
    private protected override void LetGo(IAnimController controller) => ((ECSAnimController)controller).Recycle();
}
