/*
 * Looks up a stage component by type; the result can be null, so check it.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class CamrigRig { public T? GetStage<T>() where T : Component => throw null!; }
