namespace VeltEngine;

/// <summary>What a stored reference leads to; an index follows unless it is nothing.</summary>
enum GraphTarget : byte
{
    Nothing = 0,
    Node = 1,
    Part = 2,
    Asset = 3,
}
