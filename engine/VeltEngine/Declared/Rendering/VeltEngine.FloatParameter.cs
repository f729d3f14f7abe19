/*
 * Float volume parameter that counts as not overridden unless requested.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public class FloatParameter(float v, bool overridden = false) : VolumeParameter<float>(v, overridden);
