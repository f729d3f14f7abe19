/*
 * Backend reported by GraphicsDevice.Kind; Null is the zero value.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum GraphicsKind { Null, OpenGLCore }
