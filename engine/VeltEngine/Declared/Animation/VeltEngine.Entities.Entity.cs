/*
 * Identifies an entity by index and version; equality needs both, so (5, 1) differs from (5, 2).
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public readonly record struct Entity(int Index, int Version);
