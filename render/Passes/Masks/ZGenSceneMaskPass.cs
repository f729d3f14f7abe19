namespace Halvor.Rendering;

/// <summary>Blurred pictures of the scene alone.</summary>
public sealed class ZGenSceneMaskPass : ZGenMaskPass<ZGenSceneMaskPass>
{
    protected override bool HidesUI => true;
}
