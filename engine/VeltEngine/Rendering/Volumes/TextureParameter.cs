/*
 * A texture setting, possibly null, that switches to the target instead of blending.
 */
namespace VeltEngine;

public class TextureParameter(Texture? v, bool overridden = false) : VolumeParameter<Texture?>(v, overridden);
