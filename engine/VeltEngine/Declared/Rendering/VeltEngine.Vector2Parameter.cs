/*
 * Volume parameter for a Vector2, not overridden unless the caller passes true.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public class Vector2Parameter(Vector2 v, bool overridden = false) : VolumeParameter<Vector2>(v, overridden);
