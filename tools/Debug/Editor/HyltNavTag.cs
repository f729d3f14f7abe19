using VeltEngine;

namespace HalvorEditor;

/// <summary>Marks what ways are made of.</summary>
public sealed class HyltNavTag : VeltBehaviour;
