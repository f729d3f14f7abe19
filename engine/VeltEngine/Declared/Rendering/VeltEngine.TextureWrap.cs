/*
 * Texture wrap choices; Repeat is zero and so the default value.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum TextureWrap { Repeat, Clamp, Mirror }
