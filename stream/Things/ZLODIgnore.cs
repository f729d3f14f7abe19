using VeltEngine;

namespace Orvex.Scene;

/// <summary>For tools: marks what has only one level.</summary>
public sealed class ZLODIgnore : VeltBehaviour;
