using VeltEngine;

namespace VeltContent.Lands;

/// <summary>A prop in its place. Yaw in degrees.</summary>
readonly record struct PlacedThing(string Prop, Vector3 Position, float Yaw, float Scale);
