using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Something on the body may swing; on while it does.</summary>
public struct DynamicboneComponent : IComponent, IEnableable;
