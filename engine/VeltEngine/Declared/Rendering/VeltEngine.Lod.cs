/*
 * One LodGroup level; Renderers is null in a default value.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public struct Lod { public float ScreenHeight; public Renderer?[] Renderers; }
