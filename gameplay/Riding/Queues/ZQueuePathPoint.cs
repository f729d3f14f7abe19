namespace Orvex.ZGame;

/// <summary>A place on the trail of a queue.</summary>
/// <param name="Dir">degrees about the vertical, from 0 to 360</param>
/// <param name="Uuid">0 for the head, which moves</param>
public readonly record struct ZQueuePathPoint(Vector3 Position, float Dir, int Uuid);
