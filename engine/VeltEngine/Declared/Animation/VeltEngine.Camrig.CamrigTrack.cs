/*
 * Gives the timeline a distinct track type; its behaviour comes wholly from TrackAsset.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class CamrigTrack : Timeline.TrackAsset { }
