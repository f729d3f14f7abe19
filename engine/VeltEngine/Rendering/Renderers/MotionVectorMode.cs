namespace VeltEngine;

/// <summary>Whether shaders are told where a thing was in the last frame. Otherwise all moves as the camera does.</summary>
public enum MotionVectorMode { Camera = 0, Object = 1, None = 2 }
