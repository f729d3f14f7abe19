namespace Orvex.Scene.Interactive;

/// <param name="Index">The object.</param>
/// <param name="SubIndex">Which of its places.</param>
/// <param name="RadiusPow">Squared. Heights are held against it as it is.</param>
public readonly record struct InteractiveObj(int Index, int SubIndex, Vector3 TriggerPos, float RadiusPow)
{
    public bool Holds(Vector3 position)
    {
        var away = position - TriggerPos;
        return MathF.Abs(away.Y) < RadiusPow && away.X * away.X + away.Z * away.Z < RadiusPow;
    }
}
