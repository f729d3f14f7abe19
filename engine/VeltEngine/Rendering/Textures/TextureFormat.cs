/*
 * Names texel layouts that GlFormat.Of turns into formats for Texture2D.
 */
namespace VeltEngine;

public enum TextureFormat { Alpha8, R8, RG16, RGBA32, RHalf, RGHalf, RGBAHalf, RFloat, RGFloat, RGBAFloat, Bc7 }
