/*
 * Draws a system's particles as one quad each. Write takes them from the ParticleSystem, has
 * SortBackToFront put them in order by depth, and then gives each four vertices from its place,
 * size, angle or motion, and age. Particles of a world space system are already in world places;
 * others go through the object's matrix here. The sort's buffers are static and shared by all
 * renderers, so an order it returns holds only until the next sort.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace VeltEngine;

/// <summary>Shows the particles of the <see cref="ParticleSystem"/> beside it as small pictures.</summary>
public sealed class ParticleRenderer : EffectRenderer
{
    const int Slices = 256;

    static int[] order = new int[256];
    static float[] depths = new float[256];
    static readonly int[] starts = new int[Slices];

    [SerializeField] ParticleAlignment alignment_;
    [SerializeField] Vector2Int sheet_ = new(1, 1);
    [SerializeField] float sheetRounds_ = 1;
    [SerializeField] float stretch_ = 0.05f;
    [SerializeField] float filled_ = 1;
    ParticleSystem? system;

    public ParticleAlignment Alignment { get => alignment_; set => alignment_ = value; }

    /// <summary>Columns and rows of pictures in the texture, the first at the top left.</summary>
    public Vector2Int Sheet { get => sheet_; set => sheet_ = value; }

    /// <summary>How often the pictures of the sheet pass in a life; at 0 each particle keeps one of them.</summary>
    public float SheetRounds { get => sheetRounds_; set => sheetRounds_ = value; }

    /// <summary>The length that a speed of one adds when they are drawn out.</summary>
    public float Stretch { get => stretch_; set => stretch_ = value; }

    /// <summary>How much of each picture's width and height is drawn, round its middle: an empty margin costs as much as a full one.</summary>
    public float Filled { get => filled_; set => filled_ = value; }

    /// <summary>
    /// Reach is in the particles' own space, so only that of a local system has to be carried into
    /// the world.
    /// </summary>
    public override Bounds Bounds => System is not { } source ? default : source.WorldSpace ? source.Reach : source.Reach.In(WorldMatrix);

    internal override int QuadCount => System?.ParticleCount ?? 0;

    ParticleSystem? System => system ? system : system = GetComponent<ParticleSystem>();

    internal override int Write(in EffectView view, Span<EffectVertex> into)
    {
        var source = System!;
        var particles = source.Particles;
        var isInWorld = source.WorldSpace;
        var place = isInWorld ? Matrix4x4.Identity : WorldMatrix;
        var sorted = SortBackToFront(particles, view, place);
        // Halves, because a quad reaches from its middle to both sides. World particles took the
        // object's scale into their size when they were emitted, so it is left out for them.
        // PictureIn cuts the picture by the same filled_, so what is seen keeps its size.
        var (scale, stretch) = ((isInWorld ? 0.5f : source.Scale * 0.5f) * filled_, stretch_ * 0.5f * filled_);
        var (right, up) = alignment_ == ParticleAlignment.Local ? (WorldMatrix.MultiplyVector(Vector3.Right).Normalized, WorldMatrix.MultiplyVector(Vector3.Up).Normalized) : (view.Right, view.Up);
        var (toRight, toTop) = (Wide(right), Wide(up));
        Vector128<float> ofX = Vector128.Create(place.M00, place.M10, place.M20, 0), ofY = Vector128.Create(place.M01, place.M11, place.M21, 0),
            ofZ = Vector128.Create(place.M02, place.M12, place.M22, 0), origin = Vector128.Create(place.M03, place.M13, place.M23, 0);
        var isSheet = sheet_.X * sheet_.Y > 1;
        var picture = PictureIn(0, 0, 1, 1);
        // The slice checks once that there is room for four vertices a particle; the writes that
        // follow go through references, without bounds checks.
        ref var corner = ref MemoryMarshal.GetReference(into[..(particles.Length * 4)]);
        foreach (var number in sorted)
        {
            ref readonly var particle = ref particles[number];
            var at = particle.Place;
            // ColorAt turns this into an index up to 255, so it must not pass 1.
            var life = at.GetElement(3) is var part and < 1 ? part : 1;
            var half = particle.Size * scale * source.SizeAt(life);
            // The matrix is applied column by column. The fourth lane may still hold the life
            // here; Write puts the colour over it.
            var middle = isInWorld ? at : ofX * at.GetElement(0) + ofY * at.GetElement(1) + ofZ * at.GetElement(2) + origin;
            Vector128<float> x, y;
            if (alignment_ == ParticleAlignment.Stretched)
            {
                var way = place.MultiplyVector(new Vector3(particle.Motion.GetElement(0), particle.Motion.GetElement(1), particle.Motion.GetElement(2)));
                var length = way.Length;
                // Half the size plus a part for speed: with half 0.5, speed 10, stretch_ 0.05 and
                // all filled it is 0.5 + 0.25 = 0.75, so the whole quad is 1.5 long. A particle
                // that hardly moves has no direction to divide out and stands along up instead.
                var along = length > 1e-4f ? way * (half / length + stretch) : up * half;
                (x, y) = (Wide(Vector3.Cross(along, view.Towards(new Vector3(middle.GetElement(0), middle.GetElement(1), middle.GetElement(2)))).Normalized * half), Wide(along));
            }
            else if (particle.Angle == 0)
                (x, y) = (toRight * half, toTop * half);
            else
            {
                // Turns both axes from right towards up: at 90 degrees x points up and y points
                // left.
                var (sin, cos) = MathF.SinCos(particle.Angle);
                (x, y) = ((toRight * cos + toTop * sin) * half, (toTop * cos - toRight * sin) * half);
            }
            if (isSheet)
                picture = PictureAt(life, particle.Number);
            WriteQuad(ref corner, middle, x, y, source.ColorAt(life), picture);
            corner = ref Unsafe.Add(ref corner, 4);
        }
        return particles.Length;
    }

    static Vector128<float> Wide(Vector3 v) => Vector128.Create(v.X, v.Y, v.Z, 0);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void WriteQuad(ref EffectVertex corner, Vector128<float> middle, Vector128<float> x, Vector128<float> y, Color32 color, in PictureCorners picture)
    {
        // The colour's four bytes are carried as the bits of a float, not converted to a number.
        var tint = Unsafe.BitCast<Color32, float>(color);
        var (left, right) = (middle - x, middle + x);
        Write(ref corner, left - y, tint, picture.LowerLeft);
        Write(ref Unsafe.Add(ref corner, 1), left + y, tint, picture.UpperLeft);
        Write(ref Unsafe.Add(ref corner, 2), right + y, tint, picture.UpperRight);
        Write(ref Unsafe.Add(ref corner, 3), right - y, tint, picture.LowerRight);
    }

    /// <summary>The colour lies behind the place, so both go in one step.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void Write(ref EffectVertex corner, Vector128<float> place, float tint, Vector2 uv)
    {
        // Sixteen bytes go out at once, so EffectVertex must begin with three floats of position
        // and then the colour. Another order of its fields would break this.
        Unsafe.As<EffectVertex, Vector128<float>>(ref corner) = place.WithElement(3, tint);
        corner.Uv = uv;
    }

    PictureCorners PictureAt(float life, uint number)
    {
        var pictures = sheet_.X * sheet_.Y;
        // With 4 by 2 pictures and one round, life 0.5 gives 0.5 * 8 = 4, the first picture of the
        // second row. The remainder brings life 1 back to picture 0. Without rounds the particle's
        // Number chooses, and since it does not change, neither does the picture.
        var at = (int)(sheetRounds_ > 0 ? life * sheetRounds_ * pictures % pictures : (number >> 8) % (uint)pictures);
        var (width, height) = (1f / sheet_.X, 1f / sheet_.Y);
        // Heights in the texture count from the bottom but rows from the top, hence the 1 minus.
        return PictureIn(at % sheet_.X * width, 1 - (at / sheet_.X + 1) * height, width, height);
    }

    PictureCorners PictureIn(float x, float y, float width, float height)
    {
        // What is not filled is shared by both sides: 0.8 leaves a margin of 0.1 at each.
        var margin = (1 - filled_) * 0.5f;
        return new(new Rect(x + width * margin, y + height * margin, width * filled_, height * filled_));
    }

    /// <summary>Into so many slices of equal depth; within one the order does not show. Stands alone, so that its loops have all registers.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static ReadOnlySpan<int> SortBackToFront(ReadOnlySpan<Particle> particles, in EffectView view, in Matrix4x4 place)
    {
        if (order.Length < particles.Length)
            (order, depths) = (new int[Math.Max(particles.Length, order.Length * 2)], new float[Math.Max(particles.Length, order.Length * 2)]);
        // Seen from the particles' own space, so that none has to be moved for it.
        var ahead = Vector128.Create(
            place.M00 * view.Forward.X + place.M10 * view.Forward.Y + place.M20 * view.Forward.Z,
            place.M01 * view.Forward.X + place.M11 * view.Forward.Y + place.M21 * view.Forward.Z,
            place.M02 * view.Forward.X + place.M12 * view.Forward.Y + place.M22 * view.Forward.Z, 0);
        float nearest = float.MaxValue, farthest = float.MinValue;
        var found = depths.AsSpan(0, particles.Length);
        for (var i = 0; i < found.Length; i++)
        {
            // The matrix's offset is left out: it would shift every depth alike, and only
            // differences count.
            var parts = particles[i].Place * ahead;
            var depth = found[i] = parts.GetElement(0) + parts.GetElement(1) + parts.GetElement(2);
            (nearest, farthest) = (float.MinNative(nearest, depth), float.MaxNative(farthest, depth));
        }
        // Few particles need few slices.
        var slices = starts.AsSpan(0, Math.Min(Slices, particles.Length));
        slices.Clear();
        // If all depths are equal, or there is one particle or none, the scale is 0. That avoids a
        // division by zero and puts all into the first slice.
        var scale = farthest > nearest ? (slices.Length - 1) / (farthest - nearest) : 0;
        foreach (ref var depth in found)
        {
            // The farthest gets slice 0 and so is drawn first. Three particles at depths 10, 6 and
            // 2 have three slices and a scale of 2 / 8, which gives slices 0, 1 and 2.
            var slice = float.ConvertToIntegerNative<int>((farthest - depth) * scale);
            // The slice number takes the place of the depth, as raw bits, so that the last loop
            // need not work it out again. From here on these are no longer depths.
            depth = BitConverter.Int32BitsToSingle(slice);
            slices[slice]++;
        }
        // Counts become the index at which each slice begins: 2, 1, 3 turn into 0, 2, 3.
        var next = 0;
        foreach (ref var slice in slices)
            (slice, next) = (next, next + slice);
        var sorted = order.AsSpan(0, particles.Length);
        // Each particle takes the next free index of its slice and moves that start on by one.
        // Within a slice they keep the order of the array.
        for (var i = 0; i < found.Length; i++)
            sorted[slices[BitConverter.SingleToInt32Bits(found[i])]++] = i;
        return sorted;
    }

    /// <summary>Where a picture lies in its texture.</summary>
    readonly struct PictureCorners(Rect picture)
    {
        public readonly Vector2 LowerLeft = new(picture.X, picture.Y), UpperLeft = new(picture.X, picture.Y + picture.Height),
            UpperRight = new(picture.X + picture.Width, picture.Y + picture.Height), LowerRight = new(picture.X + picture.Width, picture.Y);
    }
}
