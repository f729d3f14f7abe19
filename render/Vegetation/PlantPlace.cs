namespace Halvor.Rendering;

/// <summary>Where a plant stands, its turn and size as a sine and a cosine of that length.</summary>
readonly record struct PlantPlace(Vector3 Position, float Sine, float Cosine, Color32 Colour);
