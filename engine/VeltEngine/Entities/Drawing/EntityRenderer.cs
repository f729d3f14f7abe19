/*
 * Feeds entities to the renderer through two instance sources, which OnCreate puts into
 * InstanceSource.All and OnDestroy takes out again. The nested Source handles those without a
 * SkinPlace: for each view it walks the drawn query, drops what the view doesn't want and adds one
 * instance for each entity left. Those with a SkinPlace go to EntityCrowds, which asks this class
 * for meshes and materials by number. An object must be registered before its number in a
 * MeshMaterial leads to anything drawn.
 */
namespace VeltEngine.Entities;

/// <summary>
/// Draws every entity with a place, bounds, a filter and a look. Meshes and materials are named by numbers, which it gives out.
/// </summary>
[InGroup(typeof(PresentationGroup))]
public sealed class EntityRenderer : EntitySystem
{
    readonly NumberedObjects<Mesh> meshes = new();
    readonly NumberedObjects<Material> materials = new();
    readonly Source source;
    EntityCrowds crowds = null!;
    EntityQuery drawn = null!;

    public EntityRenderer() => source = new(this);

    /// <summary>Gives the indices of entities that cameras leave out. Their shadows stay.</summary>
    public static Func<HashSet<int>?>? ForceCulled { get; set; }

    /// <summary>The same for those whose shadows fall where the camera doesn't see them.</summary>
    public static Func<HashSet<int>?>? ShadowCulled { get; set; }

    /// <summary>How many things and looks there are.</summary>
    public int MeshCount => meshes.Count;
    public int MaterialCount => materials.Count;

    public uint RegisterMesh(Mesh m) => meshes.Add(m);
    public uint RegisterMaterial(Material m) => materials.Add(m);
    public void UnregisterMesh(uint id) => meshes.Remove(id);
    public void UnregisterMaterial(uint id) => materials.Remove(id);

    public Mesh? MeshOf(uint id) => meshes[id];
    internal Material? MaterialOf(uint id) => materials[id];

    protected override void OnCreate()
    {
        // A SkinPlace in the archetype decides between the two queries, so no entity is drawn by
        // both sources.
        drawn = Keep(Store.Query().All<LocalToWorld, WorldRenderBounds, RenderFilter, MeshMaterial>().None<SkinPlace>());
        crowds = new(this, Keep(Store.Query().All<LocalToWorld, WorldRenderBounds, RenderFilter, MeshMaterial>().All<SkinPlace>()));
        InstanceSource.All.AddRange([source, crowds]);
    }

    protected override void OnDestroy()
    {
        InstanceSource.All.Remove(source);
        InstanceSource.All.Remove(crowds);
    }

    sealed class Source(EntityRenderer owner) : InstanceSource
    {
        public override void Collect(in CullingParameters view, in Frustum frustum, CullingResults into)
        {
            // A camera view asks ForceCulled, a shadow view that wants only seen shadows asks
            // ShadowCulled, and other shadow views hide nobody.
            var hidden = !view.ForShadows ? ForceCulled?.Invoke() : view.OnlySeenShadows ? ShadowCulled?.Invoke() : null;
            // An empty set becomes null, which spares a lookup for each entity.
            if (hidden is { Count: 0 })
                hidden = null;
            foreach (var chunk in owner.drawn)
            {
                var filter = chunk.Shared<RenderFilter>();
                // The filter is shared by the whole chunk, so one test can skip all its entities.
                // Layer 3 passes when the mask has the bit of value 8.
                if ((view.CullingMask & 1 << filter.Layer) == 0 || view.ForShadows && filter.Shadows == ShadowCasting.Off)
                    continue;
                var layers = filter.Motion == MotionVectorMode.None ? filter.RenderingLayerMask & ~Renderer.MotionVectorLayer : filter.RenderingLayerMask;
                if (layers != 0 && !filter.ReceiveShadows)
                    layers |= Renderer.ShadowlessLayer;
                var bounds = chunk.Column<WorldRenderBounds>();
                var looks = chunk.Column<MeshMaterial>();
                var places = chunk.Column<LocalToWorld>();
                foreach (var i in chunk)
                {
                    if (!frustum.Touches(bounds[i].Value) || hidden?.Contains(chunk.Entities[i].Index) == true)
                        continue;
                    // A number whose object is gone gives null, and such an entity is skipped, as
                    // is one whose SubMesh lies past the mesh's last.
                    if (owner.meshes[looks[i].Mesh] is { } mesh && owner.materials[looks[i].Material] is { } material && looks[i].SubMesh < mesh.SubMeshCount)
                        into.Instances.Add(new(mesh, looks[i].SubMesh, material, places[i].Value, bounds[i].Value, filter.Layer, layers, filter.Shadows));
                }
            }
        }
    }
}
