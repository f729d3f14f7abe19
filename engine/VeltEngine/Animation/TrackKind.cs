namespace VeltEngine;

/// <summary>What a track moves. The numbers are part of stored clips.</summary>
enum TrackKind : byte
{
    Position = 0,
    Rotation = 1,
    Scale = 2,
    /// <summary>A member of a component.</summary>
    Property = 3,
    /// <summary>A number of its own, which code reads by its name.</summary>
    Number = 4,
}
