namespace Halvor.Rendering;

/// <summary>A part of the plants of a block that one drawer has.</summary>
readonly record struct ZVegetationDrawerItem(ZVegetationItem Item, int InputStartIdx, int InputCount);
