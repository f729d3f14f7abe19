/*
 * Sampling choice for Texture.Filter; Point is the zero default.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum FilterMode { Point, Bilinear, Trilinear }
