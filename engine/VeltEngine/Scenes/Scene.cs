namespace VeltEngine;

/// <summary>A handle to a scene. Two are equal when they mean the same one.</summary>
public readonly struct Scene : IEquatable<Scene>
{
    internal readonly SceneState? State;

    internal Scene(SceneState? state) => State = state;

    /// <summary>For scenes from bundles the decimal text of the address hash.</summary>
    public string Name => State?.Name ?? "";
    /// <summary>0 for the scene the program starts with, otherwise -1.</summary>
    public int BuildIndex => State?.BuildIndex ?? -1;
    public bool IsValid => State is { IsGone: false };
    public bool IsLoaded => State is { IsGone: false, IsAwake: true };
    public Scenode[] Roots => State == null ? [] : [.. State.Roots.Span.ToArray().Select(t => t.Scenode)];

    public bool Equals(Scene o) => State == o.State;
    public override bool Equals(object? o) => o is Scene other && Equals(other);
    public override int GetHashCode() => State?.GetHashCode() ?? 0;
    public static bool operator ==(Scene a, Scene b) => a.Equals(b);
    public static bool operator !=(Scene a, Scene b) => !a.Equals(b);
}
