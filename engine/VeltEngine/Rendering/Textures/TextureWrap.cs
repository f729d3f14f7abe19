/*
 * Chooses how coordinates beyond the edge are treated; Repeat is the default.
 */
namespace VeltEngine;

public enum TextureWrap { Repeat, Clamp, Mirror }
