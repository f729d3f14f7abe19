/*
 * Turns clip weights into the active flag of the bound Scenode. In each processed frame the mixer
 * looks for an input weight above zero and passes the result to SetActive; the clip playables have
 * no behaviour, as their weights suffice.
 */
namespace VeltEngine.Timeline;

/// <summary>The bound object is active while a clip runs.</summary>
public sealed class ActivationTrack : TrackAsset
{
    public override Playable CreateTrackMixer(PlayableGraph g, Scenode owner, int inputs) => ScriptPlayable.Create(g, new Switcher(), inputs);

    protected internal override Playable CreateClipPlayable(PlayableGraph g, Scenode owner, TimelineClip c) => g.Inner!.Create(null, 0);

    sealed class Switcher : PlayableBehaviour
    {
        public override void ProcessFrame(Playable p, FrameInfo f, object? playerData)
        {
            var isOn = false;
            for (var i = 0; i < p.InputCount; i++)
                isOn |= p.InputWeight(i) > 0;
            if (playerData is Scenode target)
                target.SetActive(isOn);
        }
    }
}
