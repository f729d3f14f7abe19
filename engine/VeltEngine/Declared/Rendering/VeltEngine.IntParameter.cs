/*
 * Integer volume parameter that counts as not overridden unless requested.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public class IntParameter(int v, bool overridden = false) : VolumeParameter<int>(v, overridden);
