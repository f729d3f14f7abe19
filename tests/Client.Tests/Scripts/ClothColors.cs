/*
 * Gives the same two colours, red and a half-bright green, whatever the name.
 */
using Orvex.ZGame;

namespace Client.Tests;

sealed class ClothColors : IClothColors
{
    public ReadOnlySpan<Vector4> GetEquipColorByName(string name) => new Vector4[] { new(1, 0, 0, 1), new(0, 0.5f, 0, 1) };
}
