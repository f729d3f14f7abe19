namespace Halvor.Rendering;

/// <summary>Angles over time, as plain numbers: from 350 to 10 they turn the long way.</summary>
[Serializable]
public sealed class CustomAngle
{
    public List<AngleKey> keys = [new AngleKey(default, 1)];

    /// <summary>Gives the new key's place, behind those of the same time.</summary>
    public int AddKey(Vector3 angle, float time) => TimeKeys.Insert(keys, new AngleKey(angle, time));

    public Vector3 Evaluate(float time)
    {
        if (keys.Count == 0)
            return default;
        var (left, right, share) = TimeKeys.Around(keys, time);
        return Vector3.Lerp(left.angle, right.angle, share);
    }
}
