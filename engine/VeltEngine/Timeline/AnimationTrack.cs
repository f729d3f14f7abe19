using VeltEngine.Playback;

namespace VeltEngine.Timeline;

/// <summary>Moves the bound <see cref="Animator"/>. Where its clips fade, what the body does by itself shows through.</summary>
public sealed class AnimationTrack : TrackAsset
{
    public override Playable CreateTrackMixer(PlayableGraph g, Scenode owner, int inputs)
    {
        var playable = ScriptPlayable.Create(g, new BodyMixer(), inputs);
        playable.Behaviour<BodyMixer>()!.Clips = Clips;
        return playable;
    }

    /// <summary>Shows a moment once.</summary>
    internal void Pose(Animator body, double time)
    {
        var layer = new PlayLayer(null!) { Weight = 1 };
        foreach (var clip in Clips)
            if (time >= clip.Start && time <= clip.End)
                Show(layer, new(), clip, clip.ToLocalTime(time), clip.WeightAt(time));
        var above = body.Above;
        body.Above = layer;
        body.Update(0);
        body.Above = above;
    }

    static void Show(PlayLayer layer, ClipPlayState state, TimelineClip clip, double local, float weight)
    {
        if (clip.Asset is not AnimationTrackClip { Clip: { } moves } played || !moves)
            return;
        state.AttachTo(layer);
        (state.Clip, state.Time, state.Weight) = (moves, played.PoseTime(local), weight);
    }

    sealed class BodyMixer : PlayableBehaviour
    {
        public List<TimelineClip> Clips = [];
        readonly List<ClipPlayState> states = [];
        PlayLayer? layer;
        Animator? body;

        public override void OnPlayableCreate(Playable p) => layer = new(null!) { Weight = 1 };

        public override void ProcessFrame(Playable p, FrameInfo f, object? playerData)
        {
            if (playerData is not Animator bound || layer == null)
                return;
            if (body != bound)
                Leave();
            body = bound;
            body.Above = layer;
            while (states.Count < Clips.Count)
                states.Add(new());
            for (var i = 0; i < Clips.Count; i++)
                if (p.InputWeight(i) > 0)
                    Show(layer, states[i], Clips[i], p.Input(i).Time, p.InputWeight(i));
                else
                    states[i].Weight = 0;
        }

        public override void OnPlayableDestroy(Playable p) => Leave();

        void Leave()
        {
            if (body && body!.Above == layer)
                body.Above = null;
            body = null;
        }
    }
}
