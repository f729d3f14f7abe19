using VeltEngine;

namespace VeltContent.Sources;

/// <summary>A value of a track at a time, with the slopes before and after it.</summary>
readonly record struct ClipKey(float Time, Vector4 Value, Vector4 In = default, Vector4 Out = default);
