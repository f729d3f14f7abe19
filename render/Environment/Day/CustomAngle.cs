namespace Halvor.Rendering;

/// <summary>Angles over time, as plain numbers: from 350 to 10 they turn the long way.</summary>
[Serializable]
public sealed class CustomAngle
{
    public List<AngleKey> keys = [new AngleKey(default, 1)];

    /// <summary>Gives the new key's place, behind those of the same time.</summary>
    public int AddKey(Vector3 angle, float time)
    {
        var at = keys.FindIndex(key => key.time > time) is >= 0 and var later ? later : keys.Count;
        keys.Insert(at, new AngleKey(angle, time));
        return at;
    }

    public Vector3 Evaluate(float time)
    {
        if (keys.Count == 0)
            return default;
        AngleKey left = keys[0], right = keys[^1];
        for (var i = 0; i < keys.Count - 1; i++)
            if (keys[i].time <= time && time <= keys[i + 1].time)
            {
                (left, right) = (keys[i], keys[i + 1]);
                break;
            }
        return left.time == right.time ? left.angle : Vector3.Lerp(left.angle, right.angle, (time - left.time) / (right.time - left.time));
    }
}
