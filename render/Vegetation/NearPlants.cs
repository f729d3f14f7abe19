namespace Halvor.Rendering;

/// <summary>Picks the plants that are near enough, kind by kind, and draws each kind at once. For devices that calculate nothing themselves.</summary>
sealed class NearPlants
{
    /// <summary>How far past the corners of the picture a plant still counts, in radians.</summary>
    const float Beside = 0.05f;
    /// <summary>So near that they may reach into view from the side.</summary>
    const float Near = 4;
    const float BeforeEye = 0.8f;
    /// <summary>The last fewest of a distance become small before they go.</summary>
    const float Fading = 8;

    readonly Dictionary<ZVegetationType, MeshPlaces> kinds = [];
    readonly Stack<MeshPlaces> free = [];
    Vector3 eye, forward, offset;
    float inView, density, distance;

    public void Begin(Camera camera, Vector3 offset, float density, float distance)
    {
        (eye, forward, this.offset, this.density, this.distance) = (camera.Transform.Position - offset, camera.Transform.Forward, offset, density, distance);
        var corner = MathF.Tan(camera.FieldOfView * 0.5f * Mathf.Deg2Rad) * MathF.Sqrt(1 + camera.Aspect * camera.Aspect);
        inView = MathF.Cos(MathF.Atan(corner) + Beside);
        // Nothing stays of the kinds: their scene may be gone.
        foreach (var (_, places) in kinds)
        {
            places.Clear();
            free.Push(places);
        }
        kinds.Clear();
    }

    public void Add(ZVegetationBlock block)
    {
        foreach (var item in block.Items)
        {
            var type = item.Type;
            var (thin, end) = type.Reach(distance);
            if (type.IsHidden || Vector3.Distance(block.Bounds.ClosestPoint(eye), eye) > end)
                continue;
            if (!kinds.TryGetValue(type, out var places))
                kinds.Add(type, places = free.TryPop(out var used) ? used : new());
            var count = item.CountAt(density);
            for (var i = 0; i < count; i++)
            {
                ref readonly var plant = ref item.Places[i];
                var way = plant.Position - eye;
                var far = Vector3.Dot(way, way);
                if (far > end * end)
                    continue;
                far = MathF.Sqrt(far);
                if (far > Near && Vector3.Dot(way, forward) < inView * far)
                    continue;
                // The list is in no order: its first part is the share that stays.
                var size = MathF.Min(((end - far) / (end - thin) - (float)i / count) * Fading, 1);
                // Nothing grows before the eye itself.
                size *= Mathf.Clamp01(far - BeforeEye);
                if (size > 0)
                    places.Add(Standing(plant, offset, size), plant.Colour);
            }
        }
    }

    public void Draw(CommandList cmd, int quality)
    {
        foreach (var (type, places) in kinds)
            if (places.Count > 0 && type.MeshFor(quality) is { } mesh && type.DrawMat is { } material)
                cmd.DrawMeshes(mesh, places, material);
    }

    static Matrix4x4 Standing(in PlantPlace plant, Vector3 offset, float size)
    {
        float sine = plant.Sine * size, cosine = plant.Cosine * size, height = MathF.Sqrt(sine * sine + cosine * cosine);
        return new Matrix4x4
        {
            M00 = cosine, M02 = sine, M11 = height, M20 = -sine, M22 = cosine,
            M03 = plant.Position.X + offset.X, M13 = plant.Position.Y + offset.Y, M23 = plant.Position.Z + offset.Z, M33 = 1,
        };
    }
}
