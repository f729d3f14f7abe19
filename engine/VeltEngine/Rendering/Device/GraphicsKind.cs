/*
 * Tells GL from the null device; GraphicsDevice.HasGl compares with OpenGLCore.
 */
namespace VeltEngine;

public enum GraphicsKind { Null, OpenGLCore }
