namespace Halvor.Rendering;

/// <summary>A colour over time, straight from key to key.</summary>
[Serializable]
public sealed class CustomGradient
{
    public List<ColourKey> keys = [];

    public CustomGradient() => keys.Add(new ColourKey(Color.Black, 1));

    public CustomGradient(Color initColor, bool oneKey = false)
    {
        keys.Add(new ColourKey(initColor, 0));
        if (!oneKey)
            keys.Add(new ColourKey(initColor, 1));
    }

    /// <summary>Gives the new key's place, behind those of the same time.</summary>
    public int AddKey(Color colour, float time) => TimeKeys.Insert(keys, new ColourKey(colour, time));

    public Color Evaluate(float time)
    {
        if (keys.Count == 0)
            return Color.White;
        var (left, right, share) = TimeKeys.Around(keys, time);
        return Color.Lerp(left.colour, right.colour, share);
    }
}
