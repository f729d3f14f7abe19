namespace Halvor.Rendering;

/// <summary>Blurred pictures with the interface as far as it was drawn.</summary>
public sealed class ZGenUIMask : ZGenMaskPass<ZGenUIMask>
{
    protected override bool HidesUI => false;
}
