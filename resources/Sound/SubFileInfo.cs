namespace ZAdareIO;

/// <summary>Where an open sound lies.</summary>
sealed record SubFileInfo(HoldingFile File, int Offset, int Size);
