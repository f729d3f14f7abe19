/*
 * Turns changed level choices into loads and removals for entities whose LodLevelDirtyComponent is
 * on. OnUpdate lets Sync decide for each entity, and Sync and Load put changes to other entities
 * into one command buffer that is played back after the walk. The resource indices gathered on the
 * way then go to StreamingQuarnResourceCache. Entities with a RawComponent load nothing here:
 * their flag is cleared and they are reported to OnSyncUpdate.
 */
using Orvex.Core;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>Carries out what was chosen: begins to load new levels, so many a frame, and lets go of those that are over.</summary>
[InGroup(typeof(StreamingSystemGroup)), After(typeof(CheckUpdateSystem)), OnlyWithMatches]
public sealed class SyncUpdateSystem : EntitySystem
{
    /// <summary>
    /// Holds resource indices (range start plus level), not bare levels. Its count during the walk
    /// also limits how many loads may still begin this frame.
    /// </summary>
    readonly List<int> acquired = [];
    readonly List<(InfoComponent Info, bool IsIn)> reported = [];
    CommandBuffer changes = null!;
    EntityQuery rawUpdateQuery_ = null!, normalQuery_ = null!;

    protected override void OnCreate()
    {
        changes = new(Store);
        rawUpdateQuery_ = Keep(Store.Query().All<RawComponent, LodLevelDirtyComponent>());
        normalQuery_ = Keep(Store.Query().All<InfoComponent, LodLevelComponent, LodResourceLinkComponent, LodLevelDirtyComponent>().None<RawComponent>());
    }

    protected override void OnUpdate()
    {
        foreach (var chunk in normalQuery_)
            foreach (var i in chunk)
                Sync(chunk, i);
        changes.Playback();
        foreach (var level in acquired)
            StreamingQuarnResourceCache.Acquire(level);
        acquired.Clear();

        foreach (var chunk in rawUpdateQuery_)
            foreach (var i in chunk)
            {
                chunk.SetEnabled<LodLevelDirtyComponent>(i, false);
                reported.Add((chunk.Column<InfoComponent>()[i], chunk.IsEnabled<PersistentComponent>(i)));
            }
        // Listeners run after the walk, so that what they do to the store cannot disturb the
        // query.
        foreach (var (info, isIn) in reported)
            StreamingQuarnSetup.OnSyncUpdate?.Invoke(info, isIn);
        reported.Clear();
    }

    void Sync(in Chunk chunk, int i)
    {
        ref var link = ref chunk.Column<LodResourceLinkComponent>()[i];
        var level = chunk.Column<LodLevelComponent>()[i].Level;
        // A negative level means that nothing is to be shown: the active level and one still
        // loading are both marked for removal, and the link is emptied at once.
        if (level < 0)
        {
            ChangedPlaces.Add(StreamingQuarnConf.TmpletDataArray[chunk.Column<InfoComponent>()[i].DataIndex].Bounds.ToBounds());
            changes.SetEnabled<LodPostDestroyComponent>(link.ActiveLod, true);
            changes.SetEnabled<LodPostDestroyComponent>(link.LoadingLod, true);
            link = LodResourceLinkComponent.None;
        }
        else if (link.LoadingLevel >= 0 || acquired.Count > GlobalParameters.MaxSyncLodCount)
            // Its turn comes when the load that is under way has ended, or in a later frame.
            return;
        else if (level != link.ActiveLevel)
            Load(chunk.Column<InfoComponent>()[i], chunk.Entities[i], ref link, level);
        // Reached when the levels were dropped, a load was begun or the wanted level is already
        // active. The early return above leaves the flag on, which brings the entity back next
        // frame.
        chunk.SetEnabled<LodLevelDirtyComponent>(i, false);
    }

    void Load(in InfoComponent info, Entity owner, ref LodResourceLinkComponent link, sbyte level)
    {
        // The levels of one template lie side by side: with StartIndex 40, level 2 has index 42.
        var index = StreamingQuarnConf.TmpletDataArray[info.DataIndex].LodRange.StartIndex + level;
        var lod = changes.Create(StreamingQuarnEntityArchetype.LodEntityArchetype);
        changes.Set(lod, new StreamingTag(info.Uuid));
        changes.Set(lod, new LodResourceIndexComponent(index));
        changes.Set(lod, new LodLoadingFinishPostBindingComponent(owner));
        changes.SetEnabled<LodLoadingFinishPostBindingComponent>(lod, false);
        changes.SetEnabled<LoadingCompleteComponent>(lod, false);
        changes.SetEnabled<PersistentComponent>(lod, false);
        changes.SetEnabled<LodPostDestroyComponent>(lod, false);
        // While the scene changes nobody sees the old level.
        if (GlobalParameters.IsSwitching && link.ActiveLod != Entity.Null)
        {
            changes.SetEnabled<LodPostDestroyComponent>(link.ActiveLod, true);
            (link.ActiveLod, link.ActiveLevel) = (Entity.Null, -1);
        }
        // The link is written through the same buffer that creates the entity, so both take effect
        // at playback. The copy carries the cleared active level from above; otherwise the old
        // level stays linked while the new one loads.
        changes.Set(owner, link with { LoadingLod = lod, LoadingLevel = level });
        acquired.Add(index);
    }
}
