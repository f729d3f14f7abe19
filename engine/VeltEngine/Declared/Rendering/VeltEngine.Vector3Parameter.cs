/*
 * Volume parameter for a Vector3, not overridden unless the caller passes true.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public class Vector3Parameter(Vector3 v, bool overridden = false) : VolumeParameter<Vector3>(v, overridden);
