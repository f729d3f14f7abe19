/*
 * Names how texels are blended in sampling; textures start with Bilinear.
 */
namespace VeltEngine;

public enum FilterMode { Point, Bilinear, Trilinear }
