using VeltEngine;

namespace VeltContent.Lands;

/// <param name="Position">In the space of the prop's file.</param>
/// <param name="Distance">Metres from which it is there.</param>
sealed record PropEffect(string Template, Vector3 Position, ushort Distance);
