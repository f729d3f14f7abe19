/*
 * Lists the layouts a render texture may have, depth ones included.
 */
namespace VeltEngine;

public enum RenderTextureFormat { ARGB32, ARGBHalf, ARGBFloat, RHalf, RGHalf, RFloat, R8, R16, RG16, RGB111110Float, Depth, Shadowmap }
