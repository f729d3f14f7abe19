using VeltEngine;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>Turns what turns. A renderer that comes later starts where it would be by now.</summary>
[InGroup(typeof(PresentationUpdateGroup)), OnlyWithMatches]
public sealed class RotateSystem : EntitySystem
{
    EntityQuery rotateQuery = null!;

    protected override void OnCreate() => rotateQuery = Keep(Store.Query().All<SelfRotateComponent, LocalToWorld, RenderBounds, WorldRenderBounds>());

    protected override void OnUpdate() => Jobs.ScheduleParallel(new RotateJob { DeltaTime = Time.DeltaTime, ElapsedTime = Time.Now }, rotateQuery);
}
