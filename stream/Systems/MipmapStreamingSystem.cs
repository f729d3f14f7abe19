/*
 * Chooses the mip level to request for streaming textures from the distance, size and tiling of
 * the meshes that show them. RegisterMesh and RegisterMaterial supply the data; materials that
 * share a texture share one Slot, which counts its uses and holds the nearest result. When the
 * position has moved enough, OnUpdate lets FindNearest fill the slots and then Request turn them
 * into mips. A null lastPosition asks for a new pass without any movement.
 */
using Orvex.Core;
using VeltEngine;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>
/// Keeps the textures of streamed things as fine on the device as the nearest of these things needs them. Within the budget nothing
/// becomes coarser again.
/// </summary>
[InGroup(typeof(PresentationGroup))]
public sealed class MipmapStreamingSystem : EntitySystem
{
    /// <summary>New textures are seen so until it is known how near they are.</summary>
    const int FirstMip = 2;

    /// <summary>
    /// A square: the next pass comes after about 2.24 units of movement.
    /// </summary>
    const float SquaredStep = 5;

    /// <summary>Textures that are sent anew in one frame.</summary>
    const int MostChanges = 4;

    sealed class Slot
    {
        /// <summary>
        /// Counts uses, not materials: one material with the texture in two properties adds two,
        /// and takes two away again.
        /// </summary>
        public int Users;
        public float Nearest;
    }

    readonly record struct Use(Slot Slot, float Texels);

    readonly Dictionary<Texture2D, Slot> textures = new(2048);
    readonly Dictionary<uint, (Texture2D Texture, Use Use)[]> materials = new(2048);
    readonly Dictionary<uint, float> meshes = new(1024);
    readonly List<int> textureIds = [];
    EntityQuery seen = null!;
    Vector3? lastPosition;

    /// <param name="metric">Square metres that the whole texture covers on the mesh.</param>
    public void RegisterMesh(uint mesh, float metric)
    {
        if (GlobalParameters.EnableMipmapStreaming)
            meshes[mesh] = metric;
    }

    public void UnRegisterMesh(uint mesh) => meshes.Remove(mesh);

    public void RegisterMaterial(Material material, uint id)
    {
        // Registering an id again first gives back its old uses; otherwise they would be counted
        // twice and the Add below would throw.
        UnRegisterMaterial(id);
        if (!GlobalParameters.EnableMipmapStreaming)
            return;
        textureIds.Clear();
        material.GetTextureIds(textureIds);
        var uses = new List<(Texture2D, Use)>();
        foreach (var property in textureIds)
            if (material.GetTexture(property) is Texture2D { StreamsMips: true } texture)
            {
                if (!textures.TryGetValue(texture, out var slot))
                {
                    textures.Add(texture, slot = new());
                    texture.RequestedMip = FirstMip;
                    lastPosition = null;
                }
                slot.Users++;
                var scale = material.GetTextureScale(property);
                // Tiling multiplies the texels: a 1024 by 1024 texture with scale 2 by 2 counts as
                // 4194304.
                uses.Add((texture, new(slot, scale.X * scale.Y * texture.Width * texture.Height)));
            }
        if (uses.Count > 0)
            materials.Add(id, [.. uses]);
    }

    public void UnRegisterMaterial(uint id)
    {
        if (!materials.Remove(id, out var uses))
            return;
        foreach (var (texture, use) in uses)
            if (--use.Slot.Users == 0)
                textures.Remove(texture);
    }

    protected override void OnCreate() => seen = Keep(Store.Query().All<MeshMaterial, LocalToWorld, WorldRenderBounds>());

    protected override void OnUpdate()
    {
        var position = GlobalParameters.FinalCalculatePosition;
        if (textures.Count == 0 || GlobalParameters.IsSwitching || GlobalParameters.AvoidUpdate || !GlobalParameters.PositionValid || !GlobalParameters.SceneInteractivePosistionValid
            || lastPosition is { } last && (position - last).SquaredLength < SquaredStep)
            return;
        // Must be set before Request, which may put it back to null to ask for another pass.
        lastPosition = position;
        FindNearest(position);
        Request();
    }

    /// <summary>For each texture the square of the distance from which one texel would fill a pixel one metre away.</summary>
    void FindNearest(in Vector3 position)
    {
        // A texture that no matching renderer shows keeps this value and so ends at the coarsest
        // level allowed.
        foreach (var slot in textures.Values)
            slot.Nearest = float.MaxValue;
        foreach (var chunk in seen)
        {
            var looks = chunk.Column<MeshMaterial>();
            var places = chunk.Column<LocalToWorld>();
            var bounds = chunk.Column<WorldRenderBounds>();
            foreach (var i in chunk)
            {
                if (!materials.TryGetValue(looks[i].Material, out var uses) || !meshes.TryGetValue(looks[i].Mesh, out var metric))
                    continue;
                // Measured to the nearest point of the bounds, so large meshes count by their near
                // side; inside the bounds it is 0, which leads to mip 0.
                var distance = (bounds[i].Value.ClosestPoint(position) - position).SquaredLength;
                var weight = metric * LargestSide(places[i].Value) * GlobalParameters.MetricGlobalFactor;
                foreach (var (_, use) in uses)
                    use.Slot.Nearest = MathF.Min(use.Slot.Nearest, distance * use.Texels / weight);
            }
        }
    }

    void Request()
    {
        // Pixels that one metre covers at a distance of one metre: a height of 1080 and a field of
        // view of 60 degrees give about 935.
        var eye = GlobalParameters.CameraHeight * 0.5f / MathF.Tan(GlobalParameters.Fov * Mathf.Deg2Rad * 0.5f);
        var screen = MathF.Max(GlobalParameters.CameraWidth / GlobalParameters.CameraHeight, 1) * eye * eye;
        var isOverBudget = (ulong)Texture.MemoryInUse >= GlobalParameters.TextureMemoryBudget;
        var changes = 0;
        foreach (var (texture, slot) in textures)
        {
            var coarsest = Math.Min(GlobalParameters.TextureMaxReductionLevel, texture.MipCount - 1);
            // The ratio compares areas, and each mip has a quarter of the texels, hence the half:
            // a ratio of 16 gives level 2. The cast below rounds down, towards the finer mip.
            var level = 0.5f * MathF.Log2(slot.Nearest / screen);
            var mip = level > 0 ? (int)MathF.Min(level, coarsest) : 0;
            // From a requested mip of 2, mip 1 is taken at any time, but mip 3 only while memory
            // is at or over the budget.
            if (mip >= texture.RequestedMip && !(isOverBudget && mip > texture.RequestedMip))
                continue;
            // The four textures already changed match their requested mip in the next pass, so it
            // gets on to others.
            if (changes++ == MostChanges)
            {
                // The rest follows in the next frame.
                lastPosition = null;
                return;
            }
            texture.RequestedMip = mip;
        }
    }

    /// <summary>The area of the largest side of a cube of one metre there.</summary>
    static float LargestSide(in Matrix4x4 place)
    {
        float x = ((Vector3)place.GetColumn(0)).Length, y = ((Vector3)place.GetColumn(1)).Length, z = ((Vector3)place.GetColumn(2)).Length;
        return MathF.Max(x * y, MathF.Max(y * z, x * z));
    }
}
