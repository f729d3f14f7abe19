/*
 * The shader receives these as numbers, so their order matters.
 */
namespace Halvor.Rendering;

public enum LensFlareShape { Image, Circle, Polygon }
