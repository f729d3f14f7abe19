/*
 * Pairs a colour with its time, as one key of a CustomGradient.
 */
namespace Halvor.Rendering;

[Serializable]
public struct ColourKey(Color colour, float time) : ITimeKey
{
    public Color colour = colour;
    public float time = time;

    public readonly Color Colour => colour;
    public readonly float Time => time;
}
