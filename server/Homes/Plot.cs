using VexorServer.World;

namespace VexorServer.Homes;

/// <summary>Where furniture may stand: on the ground of a plot but for its house, or in rooms.</summary>
/// <param name="Foot">the middle of the floor</param>
/// <param name="Size">width, depth and height</param>
readonly record struct Plot(Place Foot, (float Width, float Depth, float Height) Size, Place House = default, (float Width, float Depth) HouseSize = default)
{
    public bool Holds(in Place place) => IsWithin(place, Foot, Size.Width, Size.Depth) && place.Y >= Foot.Y && place.Y <= Foot.Y + Size.Height
        && !(HouseSize.Width > 0 && IsWithin(place, House, HouseSize.Width, HouseSize.Depth));

    static bool IsWithin(in Place place, in Place middle, float width, float depth) => MathF.Abs(place.X - middle.X) <= width / 2 && MathF.Abs(place.Z - middle.Z) <= depth / 2;
}
