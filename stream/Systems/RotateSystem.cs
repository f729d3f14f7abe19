using VeltEngine;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>Turns what turns. A renderer that comes later starts where it would be by now.</summary>
[InGroup(typeof(PresentationUpdateGroup)), OnlyWithMatches]
public sealed class RotateSystem : EntitySystem
{
    EntityQuery rotateQuery = null!;

    protected override void OnCreate() => rotateQuery = Keep(Store.Query().All<SelfRotateComponent, LocalToWorld, RenderBounds, WorldRenderBounds>());

    protected override void OnUpdate()
    {
        foreach (var chunk in rotateQuery)
        {
            var turns = chunk.Column<SelfRotateComponent>();
            var places = chunk.Column<LocalToWorld>();
            var own = chunk.Column<RenderBounds>();
            var world = chunk.Column<WorldRenderBounds>();
            foreach (var i in chunk)
            {
                ref var turn = ref turns[i];
                var angles = turn.RotateSpeed * (turn.Initialize ? Time.DeltaTime : Time.Now) * (180 / MathF.PI);
                turn.Initialize = true;
                var by = Matrix4x4.Trs(Vector3.Zero, Quaternion.Euler(angles.X, angles.Y, angles.Z), Vector3.One);
                places[i].Value = turn.Self
                    ? turn.ParentWorldMatrix * (turn.ParentWorldMatrixInverse * places[i].Value * by)
                    : by * places[i].Value;
                world[i].Value = own[i].Value.In(places[i].Value);
            }
        }
    }
}
