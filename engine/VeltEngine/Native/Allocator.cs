namespace VeltEngine;

/// <summary>Frame memory passes away by itself at the end of the next frame; persistent memory lives until it is disposed.</summary>
public enum Allocator { Frame, Persistent }
