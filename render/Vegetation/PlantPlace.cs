using System.Runtime.InteropServices;

namespace Halvor.Rendering;

/// <summary>Where a plant stands, its turn and size as a sine and a cosine of that length. Shaders read it as it is.</summary>
/// <param name="Colour">Its alpha tells which share of its neighbours goes before it where plants become fewer.</param>
[StructLayout(LayoutKind.Sequential)]
readonly record struct PlantPlace(Vector3 Position, float Sine, float Cosine, Color32 Colour);
