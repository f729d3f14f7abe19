/*
 * Names the parts of a texture, with Default as zero value.
 */
namespace VeltEngine;

public enum TexturePart { Default, Color, Depth, Stencil }
