/*
 * Tells the shapes of textures apart; None is the default value.
 */
namespace VeltEngine;

public enum TextureDimension { None, Tex2D, Tex3D, Cube, Tex2DArray }
