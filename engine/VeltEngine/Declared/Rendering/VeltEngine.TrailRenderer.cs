/*
 * Renderer component that holds a trail's time, start and end widths, colours and emitting switch.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

/// <summary>
/// Colors holds null until something assigns it, despite its non-nullable type.
/// </summary>
public sealed class TrailRenderer : Renderer { public float Time { get; set; } public float StartWidth { get; set; } public float EndWidth { get; set; } public ColorGradient Colors { get; set; } = null!; public bool Emitting { get; set; } public void Clear() => throw null!; }
