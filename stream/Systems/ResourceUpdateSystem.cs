/*
 * Takes level entities from loaded assets to visible renderers. OnUpdate first marks those whose
 * assets the cache reports as finished, then MakeRenderers creates their renderer entities, and
 * BindLevels makes them the active level of their owner and marks the old one for destruction.
 * Enabled bits on the level entity carry it from step to step; as they are set directly, one
 * update can take a level through all three. PreCheckUpdateSystem later destroys the marked
 * levels.
 */
using Orvex.Core;
using VeltEngine;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>Shows levels whose assets have come, so many a frame, in place of those before them.</summary>
[InGroup(typeof(StreamingSystemGroup)), After(typeof(SyncUpdateSystem))]
public sealed class ResourceUpdateSystem : EntitySystem
{
    CommandBuffer changes = null!;
    EntityQuery checkLodLoadingCompleteQuery_ = null!, syncLodRendererQuery_ = null!, lodFinishLoadingQuery_ = null!;

    protected override void OnCreate()
    {
        changes = new(Store);
        checkLodLoadingCompleteQuery_ = Keep(Store.Query().All<LodResourceIndexComponent>().Disabled<LoadingCompleteComponent>().None<LodPostDestroyComponent>());
        syncLodRendererQuery_ = Keep(Store.Query().All<LodResourceIndexComponent, LoadingCompleteComponent>().Disabled<PersistentComponent, LodLoadingFinishPostBindingComponent>().None<LodPostDestroyComponent>());
        lodFinishLoadingQuery_ = Keep(Store.Query().All<LodLoadingFinishPostBindingComponent, PersistentComponent, LodResourceIndexComponent>().None<LodPostDestroyComponent>());
    }

    protected override void OnUpdate()
    {
        // Set by PreCheckUpdateSystem after it destroyed levels; it holds back one update and is
        // cleared here.
        if (GlobalParameters.AvoidSyncRendererThisFrame)
        {
            GlobalParameters.AvoidSyncRendererThisFrame = false;
            return;
        }
        StreamingQuarnSetup.NeedSyncEntityCount = checkLodLoadingCompleteQuery_.Count();
        foreach (var chunk in checkLodLoadingCompleteQuery_)
            foreach (var i in chunk)
                if (StreamingQuarnResourceCache.IsFinished(chunk.Column<LodResourceIndexComponent>()[i].LodData))
                    chunk.SetEnabled<LoadingCompleteComponent>(i, true);
        MakeRenderers();
        BindLevels();
    }

    /// <summary>
    /// Levels beyond the frame's limit keep PersistentComponent disabled and so match the query
    /// again in the next update.
    /// </summary>
    void MakeRenderers()
    {
        var count = 0;
        foreach (var chunk in syncLodRendererQuery_)
            foreach (var i in chunk)
            {
                if (count++ > GlobalParameters.MaxSyncRendererCount)
                    break;
                // These two bits take the level out of this query and into the one BindLevels
                // walks.
                chunk.SetEnabled<LodLoadingFinishPostBindingComponent>(i, true);
                chunk.SetEnabled<PersistentComponent>(i, true);
                AddRenderers(chunk.Entities[i], chunk.Column<LodResourceIndexComponent>()[i].LodData, chunk.Column<StreamingTag>()[i]);
            }
        // Has to come before BindLevels, so that the new renderers exist when the old level is
        // marked to go.
        changes.Playback();
    }

    void AddRenderers(Entity lod, int level, StreamingTag owner)
    {
        var range = StreamingQuarnConf.LODDataArray[level];
        for (var r = range.StartIndex; r < range.StartIndex + range.Count; r++)
        {
            var (place, index) = StreamingQuarnConf.RendererDataArray[r];
            var common = StreamingQuarnConf.CommonRendererDataArray[index];
            // An entry without materials or without a mesh in the cache makes no renderer, while
            // the rest of the level is still built.
            if (common.MaterialCount == 0 || !StreamingQuarnResourceCache.TryGetMesh(common.Mesh, out var mesh, out var bounds))
                continue;
            var matrix = StreamingQuarnConf.RendererTransformsArray[place].ToMatrix();
            var (archetype, filter) = (StreamingQuarnEntityArchetype.RendererArchetype(Store, KindOf(common)), FilterOf(common));
            if (filter.Shadows != ShadowCasting.Off)
                ChangedPlaces.Add(bounds.In(matrix));
            // One renderer for each material: with an offset of 10 and a count of 3, submeshes 0
            // to 2 take entries 10 to 12.
            for (var part = 0; part < common.MaterialCount; part++)
            {
                var renderer = changes.Create(archetype);
                changes.Set(renderer, owner);
                changes.Set(renderer, new LocalToWorld { Value = matrix });
                changes.Set(renderer, new RenderBounds { Value = bounds });
                changes.Set(renderer, new WorldRenderBounds { Value = bounds.In(matrix) });
                changes.Set(renderer, new MeshMaterial { Mesh = mesh, SubMesh = part, Material = StreamingQuarnResourceCache.MaterialId(StreamingQuarnConf.MaterialDataArray[common.MaterialOffset + part]) });
                changes.SetShared(renderer, filter);
                // Keeps the renderer's own shadow mode, since its filter may start with Off;
                // FloatingCheckSystem takes it from here above the clouds.
                if (common.IsFloating)
                    changes.Set(renderer, new FloatingRendererComponent(common.Shadows));
                // A negative index means that the renderer does not turn; KindOf uses the same
                // test for the archetype.
                if (common.RotateData >= 0)
                {
                    var turn = StreamingQuarnConf.RotateSpeedArray[common.RotateData];
                    changes.Set(renderer, new SelfRotateComponent(turn.ParentWorldMatrix, turn.ParentWorldMatrixInverse, turn.RotateSpeed, turn.Self, false));
                }
                // DestroyLevels finds the renderers through this buffer when the level goes.
                changes.AppendToBuffer(lod, new RenderersLinkGroup(renderer));
            }
        }
    }

    /// <summary>
    /// The flags combine, so a floating renderer that turns gets EFloating and ESelfRotate
    /// together.
    /// </summary>
    static ERendererArchetypes KindOf(in CommonStreamingRenderer common) =>
        (common.IsFarview ? ERendererArchetypes.EFarview : 0) | (common.IsFloating ? ERendererArchetypes.EFloating : 0) | (common.RotateData >= 0 ? ERendererArchetypes.ESelfRotate : 0);

    /// <summary>
    /// FloatingCheckSystem acts on a crossing of the clouds, so a floating renderer made below them
    /// has to start without shadows.
    /// </summary>
    static RenderFilter FilterOf(in CommonStreamingRenderer common) => new()
    {
        Layer = common.Layer, RenderingLayerMask = 1, ReceiveShadows = common.ReceivesShadows,
        Shadows = common.IsFloating && !FloatingCheckSystem.IsAboveClouds ? ShadowCasting.Off : common.Shadows,
    };

    void BindLevels()
    {
        foreach (var chunk in lodFinishLoadingQuery_)
            foreach (var i in chunk)
            {
                // Cleared before the owner is looked at, so a level whose owner has no link is not
                // tried again.
                chunk.SetEnabled<LodLoadingFinishPostBindingComponent>(i, false);
                var owner = chunk.Column<LodLoadingFinishPostBindingComponent>()[i].Target;
                if (!Store.Has<LodResourceLinkComponent>(owner))
                    continue;
                var link = Store.Get<LodResourceLinkComponent>(owner);
                changes.SetEnabled<LodPostDestroyComponent>(link.ActiveLod, true);
                // The level that was loading becomes the active one, which EntityHlodSystem
                // compares with the wanted level; Null and -1 say that nothing is loading now.
                Store.Set(owner, new LodResourceLinkComponent(chunk.Entities[i], Entity.Null, link.LoadingLevel, -1));
            }
        changes.Playback();
    }
}
