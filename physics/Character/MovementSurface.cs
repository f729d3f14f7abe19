namespace Orvex.Physx.Character;

/// <summary>What a surface is for somebody who walks, from level to upside down.</summary>
enum MovementSurface
{
    Floor = 0,
    SteepSlope = 1,
    Wall = 2,
    SlopedCeiling = 3,
    FlatCeiling = 4,
}
