using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Marks what tools leave out when they find out what hides what.</summary>
public sealed class OcclusionIgnore : VeltBehaviour;
