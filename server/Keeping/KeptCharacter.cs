using VexorServer.World;

namespace VexorServer.Keeping;

/// <summary>A character as it was left.</summary>
/// <param name="Data">what its client knows of it</param>
/// <param name="Pet">0 for none</param>
/// <param name="Collected">things of the present quests that it has had, by step and place</param>
public sealed record KeptCharacter(byte[] Data, int Outfit, int Scene, Place Place, int Pet, uint[][] Collected);
