using VeltEngine.Timeline;

namespace VeltEngine.Camrig;

/// <summary>Lets the bound <see cref="CamrigBrain"/> show the cameras of its clips, whatever else is live. Clips that overlap blend.</summary>
public sealed class CamrigTrack : TrackAsset
{
    public override Playable CreateTrackMixer(PlayableGraph g, Scenode owner, int inputs) => ScriptPlayable.Create(g, new ShotMixer(), inputs);
}
