/*
 * Renderer whose Record step needs culling results, while Prepare takes only a camera.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class EffectGraph : Renderer { public void Play() { } public void Stop() { } public static void Prepare(Camera c) { } public static void Record(Camera c, CommandList l, CullingResults r) { } }
