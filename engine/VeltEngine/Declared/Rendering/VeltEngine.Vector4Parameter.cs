/*
 * Volume parameter for a Vector4, not overridden unless the caller passes true.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public class Vector4Parameter(Vector4 v, bool overridden = false) : VolumeParameter<Vector4>(v, overridden);
