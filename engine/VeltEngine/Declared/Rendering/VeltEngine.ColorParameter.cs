/*
 * Adds two read-only switches to a colour; by default alpha is on, HDR off.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public class ColorParameter(Color v, bool hdr = false, bool alpha = true, bool overridden = false) : VolumeParameter<Color>(v, overridden) { public bool Hdr => hdr; public bool Alpha => alpha; }
