/*
 * Fills two sets of entity indices that EntityRenderer fetches through delegates: entities not to
 * draw, and entities without a shadow. An object is left out when it is hidden by force, when it
 * is missing from the list of the cell the camera is in, or when the graphics device has answered
 * that it is hidden. Those answers come through OnCullingResult into HizCullingResultCache.
 * OnUpdate rebuilds both sets, but only when one of these sources or the store has changed.
 */
using Halvor.Rendering;
using Orvex.Core;
using Orvex.Streaming.Internal.Quarn.PVS;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>Tells the renderer which entities are not drawn: those of hidden objects, and those that were behind others.</summary>
[InGroup(typeof(PreLateUpdateGroup)), After(typeof(BeginPreLateUpdateCommands))]
public sealed class CullingSystem : EntitySystem
{
    /// <summary>After a while without culling, results from before are on their way for so many more.</summary>
    const int ResultsToSkip = 2;

    /// <summary>Scenes with fewer objects are not worth looking up.</summary>
    const uint FewestObjects = 5000;

    /// <summary>
    /// Cleared and refilled, never replaced.
    /// </summary>
    readonly HashSet<int> finalCullingSet_ = [], shadowCullingSet_ = [];
    readonly HashSet<uint> visibleRendererSet_ = [];
    (PVSChunk? Chunk, int Cell) seenFrom;
    (int Store, int Hidden, int Answer, bool UsesDepth) known;
    /// <summary>
    /// The first tells whether the present cell has a list, the second whether an answer has come
    /// since ShowHidden last threw them away.
    /// </summary>
    bool knowsVisible, hasAnswer;
    EntityQuery collectCullingQuery_ = null!;
    bool ignoreCullingLastFrame_;
    int waitingFrame_;

    protected override void OnCreate() => collectCullingQuery_ = Keep(Store.Query().Present<MeshMaterial>().All<StreamingTag>());

    protected override void OnStartRunning()
    {
        EntityRenderer.ForceCulled = () => finalCullingSet_;
        EntityRenderer.ShadowCulled = () => shadowCullingSet_;
        ZHizCull.Instance.OnCullingResult += OnCullingResult;
        ZHizCull.Instance.OnCullUpdate += ShowHidden;
        ZHizCull.Instance.OnCullShadowUpdate += ShowShadows;
    }

    protected override void OnUpdate()
    {
        if (GlobalParameters.IsSwitching)
            return;
        if (GlobalParameters.IgnoreCullingSometimes || ignoreCullingLastFrame_)
        {
            // If culling resumes at version 40 this becomes 42, so answers 41 and 42 are passed
            // over and 43 is the first to count.
            if (!GlobalParameters.IgnoreCullingSometimes)
                waitingFrame_ = GlobalParameters.CullingVersion + ResultsToSkip;
            ignoreCullingLastFrame_ = GlobalParameters.IgnoreCullingSometimes;
            return;
        }
        var usesDepth = hasAnswer && waitingFrame_ < GlobalParameters.CullingVersion;
        // The version counts as 0 while answers are not used, so that their arrival alone causes
        // no rebuild.
        var now = (Store.Version, GlobalParameters.ForceHideVersion, usesDepth ? GlobalParameters.CullingVersion : 0, usesDepth);
        // The lookup stands first because it must run every time: it also refreshes the list of
        // visible objects, which a change in the other values would otherwise skip.
        if (!LookUpVisible() && now == known)
            return;
        known = now;
        finalCullingSet_.Clear();
        shadowCullingSet_.Clear();
        // Nothing can hide an object now, so both sets stay empty and the walk over all chunks is
        // saved.
        if (!usesDepth && !knowsVisible && GlobalParameters.ForceHideSceneObjectUuids is not { IsEmpty: false })
            return;
        foreach (var chunk in collectCullingQuery_)
        {
            var tags = chunk.Column<StreamingTag>();
            foreach (var i in chunk)
            {
                if (IsHidden(tags[i].BelongUuid, usesDepth) || knowsVisible && IsOutOfSight(tags[i].BelongUuid))
                    finalCullingSet_.Add(chunk.Entities[i].Index);
                if (usesDepth && Says(tags[i].BelongUuid, ZHizCull.Shadowless))
                    shadowCullingSet_.Add(chunk.Entities[i].Index);
            }
        }
    }

    /// <returns>whether other objects than before may be in sight</returns>
    bool LookUpVisible()
    {
        // No chunk means no list, and then no object counts as out of sight.
        var chunk = PVSDataManager.HasData && GlobalParameters.EnablePVSCulling && GlobalParameters.UnCullingIdBegin > FewestObjects
            ? PVSDataManager.ChunkAt(GlobalParameters.CameraPosition) : null;
        // The cell is -1 without a chunk, so staying outside the data compares as unchanged.
        var now = (chunk, chunk?.CellAt(GlobalParameters.CameraPosition) ?? -1);
        if (now == seenFrom)
            return false;
        seenFrom = now;
        knowsVisible = chunk?.TryGetVisible(now.Item2, visibleRendererSet_) == true;
        return true;
    }

    /// <summary>Objects from a certain id on are in no list.</summary>
    bool IsOutOfSight(uint uuid) => uuid < GlobalParameters.UnCullingIdBegin && !visibleRendererSet_.Contains(uuid);

    void ShowHidden()
    {
        // This turns usesDepth off, which differs from what is known, so the next update that gets
        // that far rebuilds the sets without the old answers.
        hasAnswer = false;
        Array.Clear(StreamingQuarnSetup.HizCullingResultCache);
    }

    void ShowShadows()
    {
        // Emptied at once, since nothing that OnUpdate compares changes here. Only the shadow bit
        // is taken from the answers; hidden objects stay hidden.
        shadowCullingSet_.Clear();
        foreach (ref var word in StreamingQuarnSetup.HizCullingResultCache.AsSpan())
            word &= ~ZHizCull.Shadowless;
    }

    void OnCullingResult(ReadOnlySpan<uint> output)
    {
        var kept = StreamingQuarnSetup.HizCullingResultCache;
        // Lengths may differ: what is too long is cut, and after a short answer the remaining
        // words keep their old values.
        output[..Math.Min(output.Length, kept.Length)].CopyTo(kept);
        // The new version makes OnUpdate see a change, once answers are in use.
        GlobalParameters.CullingVersion++;
        hasAnswer = true;
    }

    internal static bool IsHidden(uint uuid, bool usesDepth) =>
        GlobalParameters.ForceHideSceneObjectUuids?.ContainsKey(uuid) == true
        || usesDepth && Says(uuid, ZHizCull.Hidden);

    /// <summary>What the graphics device has answered about an object.</summary>
    static bool Says(uint uuid, uint bit) => StreamingQuarnSetup.Guid2RendererIndex.TryGetValue(uuid, out var box) && (StreamingQuarnSetup.HizCullingResultCache[box] & bit) != 0;

    protected override void OnStopRunning()
    {
        ZHizCull.Instance.OnCullingResult -= OnCullingResult;
        ZHizCull.Instance.ResetCulling();
        ZHizCull.Instance.OnCullUpdate -= ShowHidden;
        ZHizCull.Instance.OnCullShadowUpdate -= ShowShadows;
        finalCullingSet_.Clear();
        shadowCullingSet_.Clear();
        // Otherwise a restart with unchanged values would take the emptied sets for up to date.
        known = default;
        EntityRenderer.ForceCulled = EntityRenderer.ShadowCulled = null;
    }
}
