namespace VexorServer.Fishing;

/// <summary>What hangs on the line, or will.</summary>
/// <param name="Fish">an item, too</param>
/// <param name="Size">centimetres</param>
/// <param name="WaitMs">until it bites</param>
/// <param name="FightMs">the shortest time in which it can be landed</param>
sealed record Catch(int Fish, int Size, int WaitMs, int FightMs);
