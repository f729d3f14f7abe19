/*
 * Base for assets that create a playable. Unless overridden, Duration is 5 and Caps is None.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

public abstract class PlayableAsset : DataAsset { public abstract Playable CreatePlayable(PlayableGraph g, Scenode owner); public virtual double Duration => 5; public virtual ClipCaps Caps => ClipCaps.None; }
