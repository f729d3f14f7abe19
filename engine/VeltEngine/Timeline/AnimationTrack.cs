/*
 * Poses an Animator by putting a PlayLayer into its Above list and filling that layer with one
 * state per shown clip. While a graph plays, BodyMixer keeps one layer on the body and refreshes
 * it from the input weights. Without a graph, Pose adds layers for a single update and takes them
 * off again. Both ways end in Show, which writes clip, time and weight.
 */
using VeltEngine.Playback;

namespace VeltEngine.Timeline;

/// <summary>Moves the bound <see cref="Animator"/>. Where its clips fade, what the body does by itself shows through.</summary>
public sealed class AnimationTrack : TrackAsset
{
    public override Playable CreateTrackMixer(PlayableGraph g, Scenode owner, int inputs)
    {
        var playable = ScriptPlayable.Create(g, new BodyMixer(), inputs);
        // Create stores a copy of the behaviour, so the clips must be set on that copy, not on the
        // template.
        playable.Behaviour<BodyMixer>()!.Clips = Clips;
        return playable;
    }

    /// <summary>Shows a moment of all tracks once.</summary>
    internal static void Pose(TimelineDirector director, List<TrackAsset> tracks, double time)
    {
        // Most effects have no body, and begin in the middle of fights.
        List<(Animator Body, PlayLayer Layer)>? posed = null;
        foreach (var track in tracks)
            if (track is AnimationTrack { Muted: false } bodies && director.GetBinding(track) is Animator body)
            {
                var layer = bodies.LayerAt(time);
                (posed ??= []).Add((body, layer));
                body.Above.Add(layer);
            }
        if (posed == null)
            return;
        // All layers are on by now, so a body bound to several tracks needs just one update, with
        // zero time passed.
        foreach (var body in posed.Select(each => each.Body).Distinct())
            body.Update(0);
        foreach (var (body, layer) in posed)
            body.Above.Remove(layer);
    }

    PlayLayer LayerAt(double time)
    {
        var layer = new PlayLayer { Weight = 1 };
        // Both ends count: with clips at 0–2 and 2–4, time 2 shows both.
        foreach (var clip in Clips)
            if (time >= clip.Start && time <= clip.End)
                Show(layer, new(), clip, clip.ToLocalTime(time), clip.WeightAt(time));
        return layer;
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

        public override void OnPlayableCreate(Playable p) => layer = new() { Weight = 1 };

        public override void ProcessFrame(Playable p, FrameInfo f, object? playerData)
        {
            var bound = playerData as Animator;
            if (body != bound)
            {
                // The layer leaves the old body before it joins the new one; an unchanged binding
                // skips this, so it isn't added twice.
                Leave();
                body = bound;
                bound?.Above.Add(layer!);
            }
            if (bound == null)
                return;
            while (states.Count < Clips.Count)
                states.Add(new());
            // Index i means the same clip, input and state throughout. A clip without weight keeps
            // its state for later and is silenced by weight 0.
            for (var i = 0; i < Clips.Count; i++)
                if (p.InputWeight(i) > 0)
                    Show(layer!, states[i], Clips[i], p.Input(i).Time, p.InputWeight(i));
                else
                    states[i].Weight = 0;
        }

        public override void OnPlayableDestroy(Playable p) => Leave();

        void Leave()
        {
            if (body)
                body!.Above.Remove(layer!);
            body = null;
        }
    }
}
