/*
 * Volume parameter for a texture reference, where null is an allowed value.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public class TextureParameter(Texture? v, bool overridden = false) : VolumeParameter<Texture?>(v, overridden);
