/*
 * Orientation choice for ParticleRenderer.Alignment; View is the zero default.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum ParticleAlignment { View, World, Local, Velocity }
