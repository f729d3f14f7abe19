/*
 * Leads the directors and particle systems found on a scene object or on an instance of a
 * template. Entering the clip makes the instance if needed and collects both lists; each frame
 * then passes the clip's time on to them; leaving pauses and stops them and destroys the instance.
 * A static stack of templates spans nested evaluations, so that a timeline which would instantiate
 * itself is noticed.
 */
namespace VeltEngine.Timeline;

/// <summary>An object of the scene, or one that is made from a template below it and goes with the clip.</summary>
public sealed class ControlTrackClip : PlayableAsset
{
    public ExposedReference<Scenode> SourceObject;
    public Scenode? Template;

    public override ClipCaps Caps => ClipCaps.ClipIn | ClipCaps.SpeedMultiplier;

    public override Playable CreatePlayable(PlayableGraph g, Scenode owner) =>
        ScriptPlayable.Create(g, new Controller { Source = SourceObject.Resolve(g.Resolver), Template = Template });

    sealed class Controller : PlayableBehaviour
    {
        /// <summary>What just plays, from the outermost inwards.</summary>
        static readonly List<Scenode> open = [];

        public Scenode? Source, Template;
        readonly List<TimelineDirector> directors = [];
        readonly List<ParticleSystem> particles = [];
        Scenode? made;
        double shown;

        public override void OnBehaviourPlay(Playable p, FrameInfo f)
        {
            if (Template && !made)
            {
                // If template A holds a timeline with a clip for A, the inner clip starts while
                // the outer one has A on the stack, and this throws instead of recursing.
                if (open.Contains(Template!))
                    throw new InvalidOperationException($"The timeline of {Template!.Name} makes itself.");
                made = Instantiate(Template!, Source ? Source!.Transform : null);
            }
            var target = made ? made : Source;
            if (!target)
                return;
            target!.GetComponentsInChildren(true, directors);
            target.GetComponentsInChildren(true, particles);
            // The source may contain the director that plays this clip; it must not lead itself.
            directors.Remove(p.Graph.Inner!.Director);
            // No clip time reaches this value, so the first frame restarts the particles.
            shown = double.MaxValue;
        }

        public override void ProcessFrame(Playable p, FrameInfo f, object? playerData)
        {
            // Follow evaluates the nested timelines right here, so the stack must hold the
            // template just around these calls.
            if (made)
                open.Add(Template!);
            foreach (var director in directors)
                if (director)
                    director.Follow(p.Time, f.DeltaTime, f.SeekOccurred);
            if (made)
                open.RemoveAt(open.Count - 1);
            // Going from 1 to 1.5 simulates 0.5 more; going back to 0.25 restarts and simulates
            // 0.25 from the beginning. Children are left out because the list already has them.
            var restart = f.SeekOccurred || p.Time < shown;
            foreach (var system in particles)
                if (system)
                    system.Simulate((float)(restart ? p.Time : p.Time - shown), children: false, restart);
            shown = p.Time;
        }

        public override void OnBehaviourPause(Playable p, FrameInfo f)
        {
            foreach (var director in directors)
                if (director)
                    director.Pause();
            foreach (var system in particles)
                if (system)
                    system.Stop(children: false);
            directors.Clear();
            particles.Clear();
            Destroy(made);
            made = null;
        }
    }
}
