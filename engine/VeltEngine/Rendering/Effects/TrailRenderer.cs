/*
 * Keeps the places where an object was and draws a smooth band through them. AdvanceAll steps
 * every running trail: places age, old ones drop off the end, the object's present place goes to
 * the front, and the bounds are measured. Write then lays a curve through the places, cuts each
 * span into pieces and passes them to a Ribbon. The points run from newest to oldest throughout.
 */
namespace VeltEngine;

/// <summary>A band along the way that its object went lately.</summary>
public sealed class TrailRenderer : EffectRenderer
{
    /// <summary>Between two known places the way is rounded, so that slow frames show no corners.</summary>
    const int Pieces = 4, MostPoints = 64;

    struct Point
    {
        /// <summary>
        /// Across is half of a band one unit wide, or zero, which tells the Ribbon to face the
        /// camera.
        /// </summary>
        public Vector3 Position, Across;
        public float Age;
    }

    static readonly List<TrailRenderer> running = [];

    [SerializeField] float time_ = 0.5f;
    [SerializeField] float startWidth_ = 0.1f;
    [SerializeField] float endWidth_;
    [SerializeField] float leastStep_ = 0.05f;
    [SerializeField] ColorGradient? colors_;
    [SerializeField] bool emitting_ = true;
    [SerializeField] bool acrossBlade_;
    readonly Point[] points = new Point[MostPoints];
    int count;
    Bounds reach;

    /// <summary>Seconds until a place is forgotten.</summary>
    public float Time { get => time_; set => time_ = value; }
    /// <summary>At the object; the end is the oldest place.</summary>
    public float StartWidth { get => startWidth_; set => startWidth_ = value; }
    public float EndWidth { get => endWidth_; set => endWidth_ = value; }
    public ColorGradient? Colors { get => colors_; set => colors_ = value; }
    public bool Emitting { get => emitting_; set => emitting_ = value; }

    /// <summary>It lies as the object's up stands, like what a blade cuts through, instead of facing the camera.</summary>
    public bool AcrossBlade { get => acrossBlade_; set => acrossBlade_ = value; }

    public override Bounds Bounds => reach;
    /// <summary>
    /// Must match what Write puts out: 64 points have 63 spans of 4 pieces, 252 quads.
    /// </summary>
    internal override int QuadCount => count < 2 ? 0 : (count - 1) * Pieces;

    public void Clear() => count = 0;

    internal static void AdvanceAll()
    {
        foreach (var trail in running)
            trail.Advance(VeltEngine.Time.DeltaTime);
    }

    /// <summary>The newest place comes first and moves with the object until it is a step away from the next.</summary>
    void Advance(float seconds)
    {
        if (seconds <= 0)
            return;
        for (var i = 0; i < count; i++)
            points[i].Age += seconds;
        // The oldest stand last, so the loop can end at the first that is young enough.
        while (count > 0 && points[count - 1].Age > time_)
            count--;
        if (emitting_)
        {
            ref readonly var place = ref Transform.WorldMatrix;
            var now = new Point { Position = place.MultiplyPoint3x4(default), Across = acrossBlade_ ? place.MultiplyVector(Vector3.Up) * 0.5f : default };
            // The first point is only the moving head. Once it is leastStep_ from the second, all
            // shift by one, the old head stays as a fixed place and a new one begins.
            if (count < 2 || Vector3.Distance(points[1].Position, points[0].Position) >= leastStep_)
            {
                // When the array is full, the oldest place falls off.
                count = Math.Min(count + 1, MostPoints);
                points.AsSpan(0, count - 1).CopyTo(points.AsSpan(1));
            }
            // The head's age starts at zero each step. When emitting ends it ages like the rest,
            // and the trail runs out.
            points[0] = now;
        }
        Measure();
    }

    void Measure()
    {
        reach = new Bounds(count > 0 ? points[0].Position : Transform.Position, default);
        foreach (ref readonly var point in points.AsSpan(0, count))
            reach.Encapsulate(point.Position);
        reach.Expand(MathF.Max(startWidth_, endWidth_) * 2);
    }

    internal override int Write(in EffectView view, Span<EffectVertex> into)
    {
        var ribbon = new Ribbon(into, view);
        for (var i = 0; i < count - 1; i++)
        {
            ref readonly var a = ref points[i];
            ref readonly var b = ref points[i + 1];
            var before = points[Math.Max(i - 1, 0)].Position;
            var after = points[Math.Min(i + 2, count - 1)].Position;
            // The slope at each place is half the way between its neighbours. Both spans that meet
            // there use the same one, so the band has no kink.
            var (leave, arrive) = ((b.Position - before) * 0.5f, (after - a.Position) * 0.5f);
            // A later span begins where the one before ended, so its piece 0 is left out. The
            // first span adds five points for four quads, the others four for four.
            for (var piece = i == 0 ? 0 : 1; piece <= Pieces; piece++)
            {
                var t = (float)piece / Pieces;
                Add(ref ribbon, a, b, leave, arrive, t);
            }
        }
        return ribbon.Quads;
    }

    void Add(ref Ribbon ribbon, in Point a, in Point b, Vector3 leave, Vector3 arrive, float t)
    {
        float t2 = t * t, t3 = t2 * t;
        // At t 0 this is a, at t 1 it is b. Halfway the weights are 0.5 for each place and 0.125
        // and -0.125 for the slopes.
        var place = a.Position * (2 * t3 - 3 * t2 + 1) + leave * (t3 - 2 * t2 + t) + b.Position * (3 * t2 - 2 * t3) + arrive * (t3 - t2);
        // The derivative of the line above, so both must change together; the Ribbon needs it as
        // the direction.
        var way = a.Position * (6 * t2 - 6 * t) + leave * (3 * t2 - 4 * t + 1) + b.Position * (6 * t - 6 * t2) + arrive * (3 * t2 - 2 * t);
        // The age as a share of time_ sets width, colour and place in the picture. Ages 0.1 and
        // 0.2 at t 0.5 with time_ 0.5 give 0.3, and a width from 0.1 to 0 is then 0.07.
        var age = time_ > 0 ? Mathf.Clamp01(Mathf.Lerp(a.Age, b.Age, t) / time_) : 1;
        var width = Mathf.Lerp(startWidth_, endWidth_, age);
        var across = (a.Across + (b.Across - a.Across) * t) * width;
        ribbon.Add(place, way, across, width, colors_?.Evaluate(age) ?? Color.White, age);
    }

    private protected override void OnRun()
    {
        base.OnRun();
        // Places from an earlier run are dropped, or the band would reach from there to here.
        count = 0;
        running.Add(this);
    }

    private protected override void OnStop()
    {
        base.OnStop();
        running.Remove(this);
    }
}
