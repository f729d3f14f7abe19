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
    public int AddKey(Color colour, float time)
    {
        var at = keys.FindIndex(key => key.time > time) is >= 0 and var later ? later : keys.Count;
        keys.Insert(at, new ColourKey(colour, time));
        return at;
    }

    public Color Evaluate(float time)
    {
        if (keys.Count == 0)
            return Color.White;
        ColourKey left = keys[0], right = keys[^1];
        for (var i = 0; i < keys.Count - 1; i++)
            if (keys[i].time <= time && time <= keys[i + 1].time)
            {
                (left, right) = (keys[i], keys[i + 1]);
                break;
            }
        return left.time == right.time ? left.colour : Color.Lerp(left.colour, right.colour, (time - left.time) / (right.time - left.time));
    }
}
