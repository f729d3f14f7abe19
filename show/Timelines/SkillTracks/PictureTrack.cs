using Cutscene;
using VeltEngine;
using VeltEngine.Timeline;

namespace Magic;

/// <summary>Changes the picture. In cutscenes it is bound to settings that nobody else uses then.</summary>
public abstract class PictureTrack<Behav> : TrackAssetEx<Behav>, ISkillVolumeBindable where Behav : PlayableBehaviourEx, new()
{
    public void Bind(ITrackBindHandler handler, TimelineDirector director, Volume? volume) => director.SetBinding(this, volume);
}
