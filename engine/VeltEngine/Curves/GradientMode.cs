/*
 * Picks how ColorGradient gets from one key to the next.
 */
namespace VeltEngine;

public enum GradientMode { Blend = 0, Fixed = 1, Perceptual = 2 }
