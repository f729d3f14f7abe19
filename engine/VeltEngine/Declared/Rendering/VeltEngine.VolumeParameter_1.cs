/*
 * Typed volume parameter that adds a value and a blend hook to the override flag.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

/// <summary>
/// The constructor assigns the virtual Value, so an overriding setter runs before the derived
/// constructor's body.
/// </summary>
public class VolumeParameter<T> : VolumeParameter { public VolumeParameter(T value, bool overridden = false) { Value = value; Overridden = overridden; } public virtual T Value { get; set; } public virtual void Blend(T from, T to, float t) => throw null!; }
