/*
 * Gives each assigned image its captured picture from ZImposterBakePass, and asks again every
 * frame because the textures come into being only with a capture.
 */
using VeltEngine.UI;

namespace Halvor.Rendering;

/// <summary>Shows what was captured.</summary>
public sealed class ImposterDebug : VeltBehaviour
{
    public RawImage? albedo, normal, ao, depth, ss, emissive, shadow;

    protected override void Update()
    {
        if (ZImposterBakePass.Instance is not { } pass)
            return;
        albedo?.Texture = pass.GetAtlasRT(AtlasType.Albedo);
        normal?.Texture = pass.GetAtlasRT(AtlasType.Normal);
        emissive?.Texture = pass.GetAtlasRT(AtlasType.Emissive);
        // These four share the one merged picture.
        foreach (var image in (ReadOnlySpan<RawImage?>)[ao, depth, ss, shadow])
            image?.Texture = pass.GetAtlasRT(AtlasType.Merge);
    }
}
