using VeltEngine;

namespace VexorServer.Homes;

/// <param name="Group">what it does, as a number of EEnumStructureType</param>
/// <param name="Where">0 anywhere, 1 in rooms, 2 in the garden, else nowhere</param>
/// <param name="Half">of its width, height and depth</param>
sealed record FurnitureRule(int Id, int Group, int Where, Vector3 Half)
{
    /// <summary>Of the circle in which it fits, however it is turned.</summary>
    public float Radius => new Vector2(Half.X, Half.Z).Length;

    public bool MayStand(bool isOuter) => Where == 0 || Where == (isOuter ? 2 : 1);
}
