using VeltEngine;

namespace Orvex.Scene;

/// <summary>For tools: marks islands in the air.</summary>
public sealed class FloatingIslandHeightVisibleControl : VeltBehaviour;
