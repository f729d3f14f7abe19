/*
 * Compares the height of the calculated position with the clouds and acts when that answer
 * changes, or on the first update after a start. Floating entities of type EOff then gain or lose
 * ValidComponent, and floating renderers get their own shadow mode above the clouds and none
 * below. Renderers made between two crossings get the matching mode from ResourceUpdateSystem,
 * which asks IsAboveClouds too.
 */
using Orvex.Core;
using VeltEngine;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>What floats above the clouds is there, and throws shadows, only for those who are up there too.</summary>
[InGroup(typeof(StreamingSystemGroup)), After(typeof(LayerUpdateSystem))]
public sealed class FloatingCheckSystem : EntitySystem
{
    EntityQuery floatingValidQuery = null!, floatingUpdateQuery = null!;
    bool lastCameraAboveCloud, firstCheck;

    public static bool IsAboveClouds => GlobalParameters.FinalCalculatePosition.Y >= GlobalParameters.CloudHeight;

    protected override void OnCreate()
    {
        floatingValidQuery = Keep(Store.Query().All<FloatingComponent>());
        floatingUpdateQuery = Keep(Store.Query().All<RenderFilter, FloatingRendererComponent>());
    }

    /// <summary>
    /// Without this, a start below the clouds would equal the initial false of lastCameraAboveCloud
    /// and nothing would be switched.
    /// </summary>
    protected override void OnStartRunning() => firstCheck = true;

    protected override void OnUpdate()
    {
        var above = IsAboveClouds;
        if (!firstCheck && above == lastCameraAboveCloud)
            return;
        (firstCheck, lastCameraAboveCloud) = (false, above);
        var changes = World.GetOrCreate<PreCheckUpdateSystem>().CreateBuffer();
        foreach (var chunk in floatingValidQuery)
            foreach (var i in chunk)
                if (chunk.Column<FloatingComponent>()[i].FloatingType == EFloatingType.EOff && above != chunk.Has<ValidComponent>())
                {
                    changes.SetHas<ValidComponent>(chunk.Entities[i], above);
                    changes.SetEnabled<ValidStateChangeComponent>(chunk.Entities[i], true);
                }
        foreach (var chunk in floatingUpdateQuery)
        {
            // The filter is shared by the whole chunk, so it is read once; renderers that already
            // have the right mode record no change.
            var filter = chunk.Shared<RenderFilter>();
            foreach (var i in chunk)
                if ((above ? chunk.Column<FloatingRendererComponent>()[i].Mode : ShadowCasting.Off) is var shadows && shadows != filter.Shadows)
                    changes.SetShared(chunk.Entities[i], filter with { Shadows = shadows });
        }
    }
}
