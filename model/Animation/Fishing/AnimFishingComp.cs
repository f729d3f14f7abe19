/*
 * Serves fishing for scene objects: clips are kept in HeldClips, and a controller is looked up on
 * the mounted node for the current LOD. LetGo is not overridden, so dropping a controller only
 * clears the reference.
 */
using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>For bodies that are objects of the scene.</summary>
public sealed class AnimFishingComp : AnimFishingCompBase
{
    readonly HeldClips clips = new();

    public override VeltTask PreLoadClips(ZList<string> clipNames) => clips.Load(clipNames);

    private protected override void ReleaseClips() => clips.Clear();

    private protected override IAnimController? ControllerOf(EAttrModelType mount) => ZAnimController.Find(Model.MountComp?.GetModelScenode(mount), CurrentLod, null);
}
