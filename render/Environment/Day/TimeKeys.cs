namespace Halvor.Rendering;

/// <summary>Finds values between keys that are sorted by their time.</summary>
static class TimeKeys
{
    /// <summary>Gives the new key's place, behind those of the same time.</summary>
    public static int Insert<T>(List<T> keys, T added) where T : ITimeKey
    {
        var at = keys.FindIndex(key => key.Time > added.Time) is >= 0 and var later ? later : keys.Count;
        keys.Insert(at, added);
        return at;
    }

    /// <summary>The keys on both sides of a time, and how far it is from the first to the second. Outside of all keys: the first and the last.</summary>
    public static (T Left, T Right, float Share) Around<T>(List<T> keys, float time) where T : ITimeKey
    {
        T left = keys[0], right = keys[^1];
        for (var i = 0; i < keys.Count - 1; i++)
            if (keys[i].Time <= time && time <= keys[i + 1].Time)
            {
                (left, right) = (keys[i], keys[i + 1]);
                break;
            }
        return (left, right, left.Time == right.Time ? 0 : (time - left.Time) / (right.Time - left.Time));
    }
}
