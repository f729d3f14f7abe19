using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Draws a material of a crowd body, and goes where that one is.</summary>
public struct AnimatedRendererComponent : IComponent { public Entity animatorEntity; }
