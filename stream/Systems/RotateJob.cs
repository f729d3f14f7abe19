/*
 * Turns the matrices of a chunk's renderers by their speed and moves their world bounds along.
 */
using VeltEngine;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

struct RotateJob : IChunkJob
{
    public float DeltaTime, ElapsedTime;

    public readonly void Execute(in Chunk chunk, int chunkIndex)
    {
        var turns = chunk.Column<SelfRotateComponent>();
        var places = chunk.Column<LocalToWorld>();
        var own = chunk.Column<RenderBounds>();
        var world = chunk.Column<WorldRenderBounds>();
        foreach (var i in chunk)
        {
            ref var turn = ref turns[i];
            // The speed is in radians per second: 0.5 over 10 seconds is 5 radians, about 286.5
            // degrees. The first turn uses the elapsed time to catch up.
            var angles = turn.RotateSpeed * (turn.Initialize ? DeltaTime : ElapsedTime) * (180 / MathF.PI);
            turn.Initialize = true;
            var by = Matrix4x4.Trs(Vector3.Zero, Quaternion.Euler(angles.X, angles.Y, angles.Z), Vector3.One);
            // Self turns the matrix within its parent's space, about its own axes; otherwise the
            // turn applies in world space.
            places[i].Value = turn.Self
                ? turn.ParentWorldMatrix * (turn.ParentWorldMatrixInverse * places[i].Value * by)
                : by * places[i].Value;
            world[i].Value = own[i].Value.In(places[i].Value);
        }
    }
}
