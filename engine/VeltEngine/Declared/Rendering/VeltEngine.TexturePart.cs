/*
 * Selects a part of a texture; Default is zero, so unset fields get it.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum TexturePart { Default, Color, Depth, Stencil }
