/*
 * Read-only value describing a scene, its load state and its root nodes.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public readonly struct Scene : IEquatable<Scene>
{
    public string Name => throw null!;
    public int BuildIndex => throw null!;
    public bool IsValid => throw null!;
    public bool IsLoaded => throw null!;
    public Scenode[] Roots => throw null!;
    public bool Equals(Scene o) => throw null!;
    public override bool Equals(object? o) => throw null!; public override int GetHashCode() => throw null!;
    /// <summary>
    /// Both operators go through the typed Equals, so they stay opposites and the comparison boxes
    /// nothing.
    /// </summary>
    public static bool operator ==(Scene a, Scene b) => a.Equals(b); public static bool operator !=(Scene a, Scene b) => !a.Equals(b);
}
