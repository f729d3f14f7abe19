using VexorServer.World;

namespace VexorServer.Interactions;

/// <summary>A zone that clients notice. The server only looks whether they can be right.</summary>
/// <param name="Place">in the middle of its ground</param>
/// <param name="Reach">metres from there to its farthest point</param>
/// <param name="Jump">the kind of jump with which it throws up who comes in; 0 for none</param>
/// <param name="Rise">and how fast, in metres a second</param>
public sealed record PlacedZone(int Uid, Place Place, float Reach, int Jump, float Rise);
