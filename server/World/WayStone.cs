namespace VexorServer.World;

/// <param name="Pivot">under which players know it</param>
/// <param name="Place">where those stand who come from it</param>
public readonly record struct WayStone(int Pivot, Place Place);
