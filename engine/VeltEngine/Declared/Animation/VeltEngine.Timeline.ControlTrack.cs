/*
 * Track type that adds no members to TrackAsset.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

public sealed class ControlTrack : TrackAsset { }
