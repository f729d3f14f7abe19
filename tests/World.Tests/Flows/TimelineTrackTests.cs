/*
 * Checks the timeline classes with tracks, clips and mixers made for the test. Directors share one
 * timeline but bind the track to different nodes; setting Time and calling Evaluate makes the
 * behaviours write to the list told, whose order the test compares. The remaining tests look at
 * the colours of action clips and at the callbacks for destroyed tracks and clips.
 */
using VeltEngine;
using VeltEngine.Timeline;
using Weftwright.Timeline;

namespace World.Tests.Flows;

public sealed class TimelineTrackTests
{
    /// <summary>
    /// The behaviours are never created by the test itself, so they report through this static
    /// list, which has to be cleared before use.
    /// </summary>
    static readonly List<string> told = [];

    /// <summary>Clips from 0 to 2, 3 to 5 and 7 to 8 seconds, looked at in between.</summary>
    [Fact]
    public void A_track_knows_the_clips_around_the_present_time()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        try
        {
            told.Clear();
            var (lamp, other) = (new Scenode("lamp"), new Scenode("other"));
            var track = new NotedTrack { Clips = { Clip(0, 2), Clip(3, 2), Clip(7, 1) } };
            var timeline = new TimelineAsset { Tracks = { track } };
            // Both directors play from here on, but nothing is told until one is evaluated, as the
            // first expected list shows.
            var (first, second) = (Play(lamp), Play(other));
            foreach (var time in (double[])[1, 6, 7.5])
            {
                first.Time = time;
                first.Evaluate();
            }
            // An entry reads as end of the previous clip, start of the next, then the active
            // indexes. At 6 seconds this is "5|7: ", between clips. The clip from 3 to 5 never
            // begins, because the time jumps from 1 to 6.
            Assert.Equal(["begins for lamp", "0 on", "-|3: 0", "5|7: ", "begins for lamp", "7 on", "5|-: 2"], told);
            // Played anew, everything begins again; each player has his own lamp.
            told.Clear();
            first.Stop();
            second.Time = 4;
            second.Evaluate();
            // At 4 seconds the clip with index 1 is active, between the one that ended at 2 and
            // the one that starts at 7. Stopping the first director does not disturb the second.
            Assert.Equal(["begins for other", "3 on", "2|7: 1"], told);

            TimelineDirector Play(Scenode target)
            {
                var director = new Scenode("show").AddComponent<TimelineDirector>();
                director.Asset = timeline;
                // The binding belongs to the director and not to the shared asset, which is how
                // each one reaches its own node.
                director.SetBinding(track, target);
                director.Play();
                return director;
            }
        }
        finally
        {
            EngineHost.Stop();
        }

        static TimelineClip Clip(double start, double duration) => new() { Asset = new NotedClip(), Start = start, Duration = duration };
    }

    [Fact]
    public void Clips_of_actions_show_their_faults()
    {
        Color none = default, red = new(1, 0, 0, 1);
        // A valid log clip has no colour and an invalid one is red; without an action the id is
        // -1.
        Assert.Equal((none, red, -1), (new EPFlowActionLogClip().GetBackGroundColor(), new EPFlowActionLogClip { bValid = false }.GetBackGroundColor(), new EPFlowActionLogClip().GetActionId()));
        // Alpha drops from 1 to 0.5 once a clip name is bound, and a failed sync gives red at half
        // strength.
        Assert.Equal((1f, 0.5f, red with { A = 0.5f }), (new EPFlowActionTimeBlockClip().GetBackGroundColor().A, new EPFlowActionTimeBlockClip { BindClipName = "act" }.GetBackGroundColor().A,
            new EPFlowActionTimeBlockClip { SyncSuccess = false }.GetBackGroundColor()));
    }

    [Fact]
    public void Whoever_makes_timelines_hears_which_tracks_and_clips_end()
    {
        var (track, clip, heard) = (new EPFlowActionTrack(), new EPFlowActionLogClip(), new List<VeltObject>());
        (TimelineTrackUtils.onTimeTrackDestory, TimelineTrackUtils.onTimelineClipDelete) = (Hear, Hear);
        try
        {
            // The clip is destroyed twice but may be reported only once.
            foreach (var each in (VeltObject[])[track, clip, clip])
                VeltObject.DestroyImmediate(each);
            Assert.Equal<object>([track, clip], heard);
        }
        finally
        {
            (TimelineTrackUtils.onTimeTrackDestory, TimelineTrackUtils.onTimelineClipDelete) = (null, null);
        }

        bool Hear(VeltObject ended)
        {
            // The callback has to come while the object still converts to true, that is, before it
            // counts as destroyed.
            Assert.True(ended);
            heard.Add(ended);
            return true;
        }
    }

    sealed class NotedTrack : BaseTrack<NotedMixer, Noted>;

    sealed class NotedClip : BaseTrackClip<Noted>;

    [Serializable]
    sealed class Noted : BaseStateBehaviour
    {
        /// <summary>
        /// Names the bound node, so the log shows which director's binding was used.
        /// </summary>
        protected override void OnFirstFrame(Playable p, FrameInfo f, object? playerData) => told.Add($"begins for {BindGo!.Name}");
    }

    sealed class NotedMixer : BaseMixerBehaviour<Noted>
    {
        protected override void OnSingleUpdate(Playable p) => told.Add($"{p.Behaviour<Noted>()!.startTime} on");

        protected override void OnActiveFrame(Playable p, FrameInfo f, object? playerData, List<int> active) => Tell(active);

        /// <summary>
        /// Without this, a moment between two clips would leave no entry at all.
        /// </summary>
        protected override void OnInactiveFrame(Playable p, FrameInfo f, object? playerData) => Tell([]);

        /// <summary>
        /// A dash stands for a missing neighbour, before the first clip or after the last.
        /// </summary>
        void Tell(List<int> active) =>
            told.Add($"{(previousBehaviour is { } b ? $"{b.startTime + b.durationTime}" : "-")}|{(nextBehaviour is { } n ? $"{n.startTime}" : "-")}: {string.Join(' ', active)}");
    }
}
