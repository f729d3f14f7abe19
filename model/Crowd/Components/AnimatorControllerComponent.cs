using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>The pace of all that a body plays.</summary>
public struct AnimatorControllerComponent : IComponent, IEnableable { public float speed; }
