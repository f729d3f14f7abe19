/*
 * Turns the filled tables of StreamingQuarnConf into entities and prepares the occlusion culling
 * for them. Setup makes the archetypes first, then layers, groups, objects with levels and raw
 * objects. The place of a template in TmpletDataArray is the shared key: the entity's
 * InfoComponent, the boxes given to ZHizCull, HizCullingResultCache and Guid2RendererIndex go by
 * it. Clear must run before Setup is called again, since ids left in Guid2RendererIndex would
 * clash with equal ones.
 */
using Halvor.Rendering;
using Orvex.Core;
using VeltEngine;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>Makes an entity for every layer, object and group of the scene, and joins what loads them with what chooses them.</summary>
public static class StreamingQuarnSetup
{
    /// <summary>Places of the objects with levels, in the order of their templates.</summary>
    public static Dictionary<uint, int> Guid2RendererIndex { get; } = [];

    /// <summary>By the places in <see cref="Guid2RendererIndex"/>: 1 for what was hidden behind others.</summary>
    public static uint[] HizCullingResultCache { get; private set; } = [];

    /// <summary>The camera's, as long as there is one.</summary>
    public static Plane[] Planes { get; set; } = [];
    /// <summary>
    /// To be checked before Planes is read: Clear sets this to false and leaves the old planes in
    /// place.
    /// </summary>
    public static bool PlanesValid { get; set; }

    /// <summary>Levels that still wait for their assets.</summary>
    public static int NeedSyncEntityCount { get; set; }

    /// <summary>Called with the template of each raw object that is made.</summary>
    public static Action<int>? AddEntityHandler { get; set; }
    public static Action<uint>? UnloadEntityHandler { get; set; }

    /// <summary>Loads a raw object, or unloads it with false.</summary>
    public static Action<InfoComponent, bool>? OnSyncUpdate { get; set; }

    public static void Setup()
    {
        GlobalParameters.EnableMipmapStreaming = RenderQuality.MipStreaming;
        // Has to come first, as each Create below needs an archetype from here.
        StreamingQuarnEntityArchetype.Setup();
        var store = EntityWorld.Default!.Store;
        foreach (var layer in StreamingQuarnConf.Layers)
            if (layer.Kind != EEntityLayerType.Base)
                AddLayer(store, layer);
        // Gathered before the templates are walked, because AddCombined must know whether an
        // object stands in for a group.
        var proxies = new HashSet<int>();
        foreach (var hlod in StreamingQuarnConf.Hlods)
        {
            proxies.Add(hlod.Proxy);
            AddHlod(store, hlod);
        }
        var templates = StreamingQuarnConf.TmpletDataArray;
        var boxes = new Bounds[templates.Length];
        // A new array is all zeros, so nothing counts as hidden until a 1 is written.
        HizCullingResultCache = new uint[templates.Length];
        for (var i = 0; i < templates.Length; i++)
        {
            boxes[i] = templates[i].Bounds.ToBounds();
            AddCombined(store, i, templates[i], proxies.Contains(i));
        }
        for (var i = 0; i < StreamingQuarnConf.RawTmpletDataArray.Length; i++)
            AddRaw(store, i, StreamingQuarnConf.RawTmpletDataArray[i]);
        // Only objects with levels are counted; layers, groups and raw objects have no box here.
        GlobalParameters.CullingValidEntityCount = boxes.Length;
        ZHizCull.Instance.SetCullInput(boxes);
    }

    static void AddLayer(EntityStore store, StreamingLayer layer)
    {
        var entity = store.Create(StreamingQuarnEntityArchetype.EntityLayerArchetype);
        store.Set(entity, new LayerBaseInfoComponent(layer.Token));
        store.Set(entity, new SphereBoundsComponent(layer.Center, layer.Radius));
        switch (layer.Kind)
        {
            case EEntityLayerType.Inner: store.Add<LayerInnerComponent>(entity); break;
            case EEntityLayerType.Parkour: store.Add(entity, new LayerParkourComponent(layer.InternalToken)); break;
            case EEntityLayerType.Festival: store.Add(entity, new LayerStoryComponent(layer.InternalToken)); break;
        }
    }

    static void AddHlod(EntityStore store, StreamingHlod hlod)
    {
        var entity = store.Create(StreamingQuarnEntityArchetype.EntityHlodArchetype);
        var proxy = StreamingQuarnConf.TmpletDataArray[hlod.Proxy].Uuid;
        // The distance is kept squared, so that it can be held against a squared distance without
        // taking a root: 150 becomes 22500.
        store.Set(entity, new HlodInfoComponent(hlod.Token, hlod.SwitchDistance * hlod.SwitchDistance, hlod.Center, proxy));
    }

    static void AddCombined(EntityStore store, int index, in StreamingTmplet t, bool isProxy)
    {
        var entity = store.Create(StreamingQuarnEntityArchetype.EntityEntityArchetype);
        store.Set(entity, new InfoComponent(t.Uuid, index));
        // Half the diagonal, so the sphere reaches the corners of the box: size (4, 4, 2) gives
        // half sizes (2, 2, 1) and radius 3.
        store.Set(entity, new SphereBoundsComponent(t.Bounds.Center, (t.Bounds.Size * 0.5f).Length));
        store.Set(entity, new LodLevelComponent(-1));
        // The low quality offset, 0 to 3, is held to the last level: 3 with two levels becomes 1.
        // Without levels the inner Max turns -1 into 0.
        store.Set(entity, new LodConfigComponent(t.LodRelativeHeightStartIndex, t.LodSize, (byte)t.LodRange.Count, (sbyte)Math.Min(t.LowQualityOffset, Math.Max(t.LodRange.Count - 1, 0))));
        store.Set(entity, LodResourceLinkComponent.None);
        store.SetEnabled<LodLevelDirtyComponent>(entity, false);
        store.SetEnabled<PersistentComponent>(entity, false);
        store.SetEnabled<ValidStateChangeComponent>(entity, false);
        if (t.FloatingType != EFloatingType.ENone)
            store.Add(entity, new FloatingComponent(t.FloatingType));
        // Stand-ins begin switched off.
        if (isProxy)
            store.Remove<ValidComponent>(entity);
        if (!Guid2RendererIndex.TryAdd(t.Uuid, index))
            throw new InvalidDataException($"object {index} has the id {t.Uuid} of another one");
    }

    /// <summary>
    /// The index counts in RawTmpletDataArray, so the number in InfoComponent refers to another
    /// table than it does for objects with levels. Raw objects get no place in Guid2RendererIndex.
    /// </summary>
    static void AddRaw(EntityStore store, int index, in StreamingRawTmplet t)
    {
        var entity = store.Create(StreamingQuarnEntityArchetype.RawEntityArchetype);
        store.Set(entity, new InfoComponent(t.Uuid, index));
        store.Set(entity, new SphereBoundsComponent(t.Bounds.Center, (t.Bounds.Size * 0.5f).Length));
        store.Set(entity, new FxComponent(t.LoadingDistance));
        store.SetEnabled<ValidStateChangeComponent>(entity, false);
        store.SetEnabled<PersistentComponent>(entity, false);
        // Last, when the components of the entity are set.
        AddEntityHandler?.Invoke(index);
    }

    public static void Clear()
    {
        StreamingQuarnEntityArchetype.Destroy();
        ZHizCull.Instance.IncreaseTokenSerial();
        (HizCullingResultCache, PlanesValid, NeedSyncEntityCount) = ([], false, 0);
        Guid2RendererIndex.Clear();
    }
}
