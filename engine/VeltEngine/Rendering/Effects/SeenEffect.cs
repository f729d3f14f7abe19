namespace VeltEngine;

/// <summary>An effect in a camera's view, and its quads in that camera's memory.</summary>
record struct SeenEffect(EffectRenderer Renderer, int Queue, float Depth, int First = 0, int End = 0);
