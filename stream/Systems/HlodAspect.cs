/*
 * Gives EntityHlodSystem named access to one group's components by chunk and index, reading the
 * columns anew at each call and writing Visible and DelayFrame straight back to them.
 */
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>A group with a stand-in, where it lies in its chunk.</summary>
readonly struct HlodAspect(Chunk chunk, int index)
{
    public Entity Entity => chunk.Entities[index];
    public Vector3 Center => chunk.Column<HlodInfoComponent>()[index].Center;
    /// <summary>Squared.</summary>
    public float SwitchDistance => chunk.Column<HlodInfoComponent>()[index].SwitchDistance;
    /// <summary>The stand-in is the side to show.</summary>
    public bool Visible { get => chunk.Column<HlodStateComponent>()[index].Value; set => chunk.Column<HlodStateComponent>()[index].Value = value; }
    /// <summary>
    /// Falls below zero while the children are still awaited; EntityHlodSystem sets it again when
    /// they are ready.
    /// </summary>
    public int DelayFrame { get => chunk.Column<HlodSyncDelayComponent>()[index].DelayFrame; set => chunk.Column<HlodSyncDelayComponent>()[index].DelayFrame = value; }
    public Entity Proxy => chunk.Column<HlodProxyComponent>()[index].Value;
    public int ChildrenCount => chunk.Buffer<HlodChildBufferComponent>(index).Length;
    public Entity this[int child] => chunk.Buffer<HlodChildBufferComponent>(index)[child].Value;
}
