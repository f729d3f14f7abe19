/*
 * Declares a timeline asset that names its camera through an exposed reference; CreatePlayable
 * receives the graph and the owner node.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class CamrigShot : Timeline.PlayableAsset { public Timeline.ExposedReference<CamrigCameraBase> VirtualCamera; public override Timeline.Playable CreatePlayable(Timeline.PlayableGraph g, Scenode owner) => throw null!; }
