/*
 * Holds the reflections of one flare, in their drawing order.
 */
namespace Halvor.Rendering;

public sealed class LensFlareData : DataAsset
{
    public LensFlareElement[] elements = [];
}
