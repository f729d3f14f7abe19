using VeltEngine;

namespace VeltContent.Sources;

/// <summary>An object of a model file, relative to its parent.</summary>
sealed record ModelBone(string Name, string? Parent, Vector3 Position, Quaternion Rotation, Vector3 Scale);
