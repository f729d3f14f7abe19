/*
 * Sets up the entity world for a streamed scene and takes its contents down again. Setup creates
 * the world, adds the systems and defines the fixed archetypes; those of renderers are made on
 * first request and cached by their flags. Destroy clears that cache, removes the systems and then
 * destroys the entities, which it finds by their StreamingTag.
 */
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>The kinds of streamed entities, and the systems that live as long as a streamed scene.</summary>
public static class StreamingQuarnEntityArchetype
{
    /// <summary>
    /// Setup adds from this list and Destroy removes by it, so a system entered here is covered by
    /// both.
    /// </summary>
    static readonly Type[] worldSystems =
    [
        typeof(RelationshipSetupSystem), typeof(LayerUpdateSystem), typeof(FloatingCheckSystem), typeof(EntityHlodSystem),
        typeof(PreCheckUpdateSystem), typeof(CheckUpdateSystem), typeof(SyncUpdateSystem), typeof(ResourceUpdateSystem),
        typeof(CullingSystem), typeof(FrustumCullingSystem), typeof(RotateSystem), typeof(MipmapStreamingSystem),
    ];

    /// <summary>
    /// The size is all three flags together plus one, so any combination of them is a valid index.
    /// An entry stays null until RendererArchetype is asked for it.
    /// </summary>
    static readonly Archetype[] renderers_ = new Archetype[(int)(ERendererArchetypes.EFarview | ERendererArchetypes.EFloating | ERendererArchetypes.ESelfRotate) + 1];

    public static Archetype EntityEntityArchetype { get; private set; } = null!;
    public static Archetype EntityLayerArchetype { get; private set; } = null!;
    public static Archetype EntityHlodArchetype { get; private set; } = null!;
    public static Archetype RawEntityArchetype { get; private set; } = null!;
    public static Archetype LodEntityArchetype { get; private set; } = null!;

    public static void Setup()
    {
        // Clears what an earlier scene left before the new world becomes the default, since
        // Destroy finds its world through EntityWorld.Default.
        Destroy();
        var world = EntityWorld.CreateDefault("GameWorld");
        world.AddToGroups(worldSystems);
        var store = world.Store;
        EntityEntityArchetype = store.CreateArchetype(typeof(InfoComponent), typeof(SphereBoundsComponent), typeof(LodLevelComponent), typeof(LodConfigComponent),
            typeof(LodLevelDirtyComponent), typeof(PersistentComponent), typeof(ValidStateChangeComponent), typeof(ValidComponent), typeof(LodResourceLinkComponent), typeof(StreamingTag));
        EntityLayerArchetype = store.CreateArchetype(typeof(LayerBaseInfoComponent), typeof(SphereBoundsComponent), typeof(LinkedGroup), typeof(ValidComponent), typeof(StreamingTag));
        EntityHlodArchetype = store.CreateArchetype(typeof(HlodInfoComponent), typeof(HlodProxyComponent), typeof(HlodStateComponent), typeof(HlodChildBufferComponent), typeof(StreamingTag));
        RawEntityArchetype = store.CreateArchetype(typeof(InfoComponent), typeof(SphereBoundsComponent), typeof(RawComponent), typeof(FxComponent), typeof(LodLevelDirtyComponent),
            typeof(HizCullComponent), typeof(ValidStateChangeComponent), typeof(PersistentComponent), typeof(ValidComponent), typeof(StreamingTag));
        LodEntityArchetype = store.CreateArchetype(typeof(StreamingTag), typeof(LoadingCompleteComponent), typeof(RenderersLinkGroup), typeof(PersistentComponent),
            typeof(LodPostDestroyComponent), typeof(LodLoadingFinishPostBindingComponent), typeof(LodResourceIndexComponent));
    }

    /// <summary>Renderers differ by what the flags say.</summary>
    public static Archetype RendererArchetype(EntityStore store, ERendererArchetypes kind)
    {
        // The cache goes by kind alone and does not look at the store, so callers have to pass the
        // same store until Destroy has emptied it.
        if (renderers_[(int)kind] is { } known)
            return known;
        List<ComponentType> types = [typeof(StreamingTag), typeof(LocalToWorld), typeof(RenderBounds), typeof(WorldRenderBounds), typeof(MeshMaterial), typeof(RenderFilter)];
        if ((kind & ERendererArchetypes.EFarview) != 0)
            types.Add(typeof(FarviewRendererComponent));
        if ((kind & ERendererArchetypes.EFloating) != 0)
            types.Add(typeof(FloatingRendererComponent));
        if ((kind & ERendererArchetypes.ESelfRotate) != 0)
            types.Add(typeof(SelfRotateComponent));
        return renderers_[(int)kind] = store.CreateArchetype([.. types]);
    }

    public static void Destroy()
    {
        // Comes before the early return, so the cache is emptied even when there is no world.
        Array.Clear(renderers_);
        if (EntityWorld.Default is not { } world)
            return;
        foreach (var type in worldSystems)
            world.DestroySystem(type);
        // Every archetype here includes StreamingTag, and a new one needs it as well, or its
        // entities would outlive the scene.
        world.Store.Destroy(world.Store.Query().All<StreamingTag>().Build());
    }
}
