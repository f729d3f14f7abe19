/*
 * Loads one ZAnimTemplate by address through a HeldAsset, with failure allowed, and hands it to
 * ZAnimController.Find, so Load comes first if the template is to count.
 */
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <inheritdoc/>
sealed class SceneMountTemplate : MountTemplate
{
    readonly HeldAsset<ZAnimTemplate> template = new();

    public override VeltTask<HeldLoad> Load(string? address, bool dropMissing) => template.Load(address, allowFail: true, dropMissing);
    public override void Release() => template.Release();
    public override IAnimController? Find(ZModelScenodeBase? part, EModelLod lod) => ZAnimController.Find(part, lod, template.Value);
}
