using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Nobody sees the body: while it is on, only its place counts.</summary>
public struct CullAnimationsTag : IComponent, IEnableable;
