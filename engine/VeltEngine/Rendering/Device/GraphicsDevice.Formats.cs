/*
 * Answers what can be done with a format from fixed rules, without asking the driver.
 */
namespace VeltEngine;

public static partial class GraphicsDevice
{
    /// <summary>
    /// None has to come before the integer test, as GlFormat.Of throws for it. Integer formats can
    /// be neither filtered nor blended.
    /// </summary>
    public static bool Supports(GraphicsFormat f, FormatUsage u) => f switch
    {
        GraphicsFormat.None => false,
        GraphicsFormat.Rgba_Bc7_UNorm or GraphicsFormat.Rgba_Bc7_SRGB => u is FormatUsage.Sample or FormatUsage.Linear,
        _ when GlFormat.Of(f).IsInteger => u is FormatUsage.Sample or FormatUsage.Render or FormatUsage.LoadStore,
        GraphicsFormat.R8_SRGB => u is FormatUsage.Sample or FormatUsage.Linear,
        GraphicsFormat.R8G8B8A8_SRGB => u != FormatUsage.LoadStore,
        _ => true,
    };

    public static bool Supports(RenderTextureFormat f) => Enum.IsDefined(f);

    public static GraphicsFormat DefaultFormat(DefaultFormat kind) => kind switch
    {
        VeltEngine.DefaultFormat.Hdr => GraphicsFormat.B10G11R11_UFloatPack32,
        _ => GraphicsFormat.R8G8B8A8_SRGB,
    };
}
