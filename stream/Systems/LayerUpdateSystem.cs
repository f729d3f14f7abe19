/*
 * Switches layers on and off together with their linked members. Course and story layers are
 * compared with the current tokens when SubLevelDirty is set; inner layers are measured after the
 * position has moved far enough. The layer's own ValidComponent records its present side, and the
 * changes go into a buffer of PreCheckUpdateSystem, which runs later in the group.
 */
using Orvex.Core;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>Switches layers with all their members: inner ones near the player, those of courses and stories while these are open.</summary>
[InGroup(typeof(StreamingSystemGroup)), After(typeof(RelationshipSetupSystem))]
public sealed class LayerUpdateSystem : EntitySystem
{
    /// <summary>
    /// Step is squared, so inner layers are measured again after more than 4 units of movement. The
    /// other values are plain distances.
    /// </summary>
    const float Step = 4 * 4, RadiusFactor = 8, Nearest = 80, Farthest = 200;

    EntityQuery parkourQuery = null!, innerQuery = null!, storyQuery = null!;
    Vector3 lastUpdatePosition;

    protected override void OnCreate()
    {
        parkourQuery = Keep(Store.Query().All<LayerParkourComponent, LinkedGroup>());
        innerQuery = Keep(Store.Query().All<LayerInnerComponent, LinkedGroup, SphereBoundsComponent>());
        storyQuery = Keep(Store.Query().All<LayerStoryComponent, LinkedGroup>());
    }

    protected override void OnUpdate()
    {
        // Returning before the flag is read keeps SubLevelDirty set, so the token change is
        // handled once updates are allowed again.
        if (GlobalParameters.AvoidUpdate)
            return;
        var position = GlobalParameters.FinalCalculatePosition;
        var hasMoved = (position - lastUpdatePosition).SquaredLength > Step;
        if (!GlobalParameters.SubLevelDirty && !hasMoved)
            return;
        var changes = World.GetOrCreate<PreCheckUpdateSystem>().CreateBuffer();
        if (GlobalParameters.SubLevelDirty)
        {
            foreach (var chunk in parkourQuery)
                foreach (var i in chunk)
                    Switch(changes, chunk, i, chunk.Column<LayerParkourComponent>()[i].InternalToken == GlobalParameters.CurrentParkourToken);
            foreach (var chunk in storyQuery)
                foreach (var i in chunk)
                    Switch(changes, chunk, i, StreamingQuarnConf.OpenedStorySceneTokens.Contains(chunk.Column<LayerStoryComponent>()[i].InternalToken));
            GlobalParameters.SubLevelDirty = false;
        }
        if (!hasMoved)
            return;
        // Stored only after a real move, so that many small steps add up until they pass Step.
        lastUpdatePosition = position;
        foreach (var chunk in innerQuery)
            foreach (var i in chunk)
            {
                var sphere = chunk.Column<SphereBoundsComponent>()[i];
                // With a LodBias of 1, a radius of 5 gives 40 and is raised to 80, 20 gives 160,
                // and 30 gives 240 and is cut to 200.
                var reach = Math.Clamp(sphere.Radius * RadiusFactor * GlobalParameters.LodBias, Nearest, Farthest);
                Switch(changes, chunk, i, (sphere.Center - position).SquaredLength <= reach * reach);
            }
    }

    static void Switch(CommandBuffer changes, in Chunk chunk, int layer, bool on)
    {
        // A layer already on the right side is left alone, so its members are not marked as
        // changed without cause.
        if (on == chunk.Has<ValidComponent>())
            return;
        changes.SetHas<ValidComponent>(chunk.Entities[layer], on);
        foreach (var member in chunk.Buffer<LinkedGroup>(layer).AsSpan())
        {
            changes.SetHas<ValidComponent>(member.Value, on);
            changes.SetEnabled<ValidStateChangeComponent>(member.Value, true);
        }
    }
}
