namespace VexorServer.World;

/// <summary>Takes players elsewhere who walk in.</summary>
/// <param name="Transfer">The row that tells where they come out.</param>
public readonly record struct Gate(Place Foot, float Radius, float Height, int Scene, int Transfer)
{
    public bool Holds(in Place place) => place.Y >= Foot.Y - Radius && place.Y <= Foot.Y + Height && place.DistanceTo(Foot with { Y = place.Y }) < Radius;
}
