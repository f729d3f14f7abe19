/*
 * Motion vector source for a renderer; the zero default is Camera.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum MotionVectorMode { Camera = 0, PerObject = 1, None = 2 }
