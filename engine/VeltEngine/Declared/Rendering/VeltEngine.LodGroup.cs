/*
 * Levels starts as an empty array, so length checks need no null test.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class LodGroup : Behaviour { public Lod[] Levels { get; set; } = []; public float Size { get; set; } public void Force(int level) => throw null!; }
