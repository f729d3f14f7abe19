using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>What a body turns to.</summary>
public struct AimIKComponent : IComponent, IEnableable
{
    /// <summary>In the world; the old one follows it little by little.</summary>
    public Vector3 aimPositionOld, aimPosition;

    /// <summary>Radians, least and most.</summary>
    public Vector2 angleLimits;
    public float weight;
}
