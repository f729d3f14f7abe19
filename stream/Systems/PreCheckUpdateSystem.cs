/*
 * Applies the switches recorded earlier in the group and then cleans up after them. Things that
 * lost ValidComponent give up their levels or are unloaded, raw effects are switched by distance,
 * and levels marked for destruction go together with their renderers. If no level was destroyed,
 * ArmCheck clears the change marks and decides whether to set NeedCheckUpdate. The marks have to
 * last until then, because ReleaseInvalid and UnloadInvalid find their work by them.
 */
using Orvex.Core;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>
/// Carries out what layers, groups and clouds switched, unloads what went off, and decides whether levels are chosen in this frame.
/// </summary>
[InGroup(typeof(StreamingSystemGroup)), After(typeof(EntityHlodSystem))]
public sealed class PreCheckUpdateSystem : CommandSystem
{
    /// <summary>Squared. Levels stay while the player moves less; while a cutscene holds streaming, while he jumps less.</summary>
    const float Step = 4 * 4, Jump = 80 * 80;

    /// <summary>Added to the squared distance at which a raw object goes again.</summary>
    const float Hysteresis = 64;

    /// <summary>
    /// Filled while chunks are walked and used after playback, so that the handler does not run in
    /// the middle of a query.
    /// </summary>
    readonly List<uint> unloaded = [];
    readonly List<int> released = [];
    /// <summary>
    /// Far enough from a first position near the origin to pass both limits: 1000 squared is
    /// 1000000, against 16 and 6400.
    /// </summary>
    Vector3 lastUpdatePos_ = new(0, -1000, 0);
    CommandBuffer changes = null!;
    EntityQuery normalInvalidQuery_ = null!, rawInvalidQuery_ = null!, validStateQuery_ = null!, fxRawQuery_ = null!, destroyLodQuery_ = null!;

    protected override void OnCreate()
    {
        changes = new(Store);
        normalInvalidQuery_ = Keep(Store.Query().All<LodResourceLinkComponent, LodLevelComponent, ValidStateChangeComponent, PersistentComponent>().None<RawComponent, ValidComponent>());
        rawInvalidQuery_ = Keep(Store.Query().All<InfoComponent, RawComponent, ValidStateChangeComponent>().Any<HizCullComponent, PersistentComponent>().None<ValidComponent>());
        validStateQuery_ = Keep(Store.Query().All<ValidStateChangeComponent>());
        fxRawQuery_ = Keep(Store.Query().All<SphereBoundsComponent, RawComponent, ValidComponent, FxComponent>().Present<PersistentComponent, LodLevelDirtyComponent>());
        destroyLodQuery_ = Keep(Store.Query().All<LodPostDestroyComponent, LodResourceIndexComponent, RenderersLinkGroup>());
    }

    protected override void OnUpdate()
    {
        // Comes before the position checks, so recorded switches are carried out even while the
        // position is not valid.
        base.OnUpdate();
        if (!GlobalParameters.PositionValid || !GlobalParameters.SceneInteractivePosistionValid)
            return;
        ReleaseInvalid();
        UnloadInvalid();
        CheckRawDistances(GlobalParameters.FinalCalculatePosition);
        if (DestroyLevels())
            // The renderers of this frame were just destroyed; new ones come with the next.
            GlobalParameters.AvoidSyncRendererThisFrame = true;
        else
            ArmCheck(GlobalParameters.FinalCalculatePosition);
    }

    void ReleaseInvalid()
    {
        foreach (var chunk in normalInvalidQuery_)
        {
            var links = chunk.Column<LodResourceLinkComponent>();
            var levels = chunk.Column<LodLevelComponent>();
            foreach (var i in chunk)
            {
                // Takes the entity out of this query, so its levels are not released again if the
                // change mark lasts into another frame.
                changes.SetEnabled<PersistentComponent>(chunk.Entities[i], false);
                changes.SetEnabled<LodPostDestroyComponent>(links[i].ActiveLod, true);
                changes.SetEnabled<LodPostDestroyComponent>(links[i].LoadingLod, true);
                (links[i], levels[i]) = (LodResourceLinkComponent.None, new(-1));
            }
        }
        // Played back at once, so that DestroyLevels already finds the levels marked here in the
        // same update.
        changes.Playback();
    }

    void UnloadInvalid()
    {
        foreach (var chunk in rawInvalidQuery_)
            foreach (var i in chunk)
            {
                changes.SetEnabled<PersistentComponent>(chunk.Entities[i], false);
                unloaded.Add(chunk.Column<InfoComponent>()[i].Uuid);
            }
        changes.Playback();
        foreach (var uuid in unloaded)
            StreamingQuarnSetup.UnloadEntityHandler?.Invoke(uuid);
        unloaded.Clear();
    }

    void CheckRawDistances(Vector3 from)
    {
        foreach (var chunk in fxRawQuery_)
        {
            var spheres = chunk.Column<SphereBoundsComponent>();
            var effects = chunk.Column<FxComponent>();
            foreach (var i in chunk)
            {
                var (distance, reach) = ((spheres[i].Center - from).SquaredLength, (float)effects[i].LoadingDistance * effects[i].LoadingDistance);
                var isIn = chunk.IsEnabled<PersistentComponent>(i);
                // With a LoadingDistance of 20 the object comes in at a squared distance of 400 or
                // less but goes out only above 464. In between it stays as it is, which stops
                // flicker at the border.
                if (isIn ? distance - Hysteresis <= reach : distance > reach)
                    continue;
                chunk.SetEnabled<PersistentComponent>(i, !isIn);
                chunk.SetEnabled<LodLevelDirtyComponent>(i, true);
            }
        }
    }

    bool DestroyLevels()
    {
        foreach (var chunk in destroyLodQuery_)
            foreach (var i in chunk)
            {
                released.Add(chunk.Column<LodResourceIndexComponent>()[i].LodData);
                foreach (var renderer in chunk.Buffer<RenderersLinkGroup>(i).AsSpan())
                    changes.Destroy(renderer.Value);
                changes.Destroy(chunk.Entities[i]);
            }
        changes.Playback();
        // The cache gets its levels back only after the playback has destroyed the renderers that
        // used them.
        foreach (var level in released)
            StreamingQuarnResourceCache.Release(level);
        var any = released.Count > 0;
        released.Clear();
        return any;
    }

    /// <summary>
    /// Sets NeedCheckUpdate if something was switched, the quality mark is set or the player moved
    /// more than 4 units. While AvoidUpdate holds, a jump of at least 80 is needed whatever else
    /// happened.
    /// </summary>
    void ArmCheck(Vector3 position)
    {
        var switched = !validStateQuery_.IsEmpty;
        if (switched)
            Store.SetEnabled<ValidStateChangeComponent>(validStateQuery_, false);
        var moved = (position - lastUpdatePos_).SquaredLength;
        if (!switched && moved <= Step && !GlobalParameters.SceneLowQualityDirty || GlobalParameters.AvoidUpdate && moved < Jump)
            return;
        // Moves only when a check is armed, so shorter steps add up towards the limit.
        lastUpdatePos_ = position;
        (GlobalParameters.NeedCheckUpdate, GlobalParameters.SceneLowQualityDirty) = (true, false);
    }
}
