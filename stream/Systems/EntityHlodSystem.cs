using Orvex.Core;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>
/// Shows a group's stand-in from afar and its children from near. The side that appears is switched on first, the other one off when
/// there is something to see in its place.
/// </summary>
[InGroup(typeof(StreamingSystemGroup)), After(typeof(FloatingCheckSystem))]
public sealed class EntityHlodSystem : EntitySystem
{
    const int FramesBeforeSwitch = 2;

    EntityQuery hlodQuery_ = null!, hlodStateChangeQuery_ = null!;

    protected override void OnCreate()
    {
        hlodQuery_ = Keep(Store.Query().All<HlodInfoComponent, HlodStateComponent, HlodProxyComponent, HlodSyncDelayComponent>().None<HlodStateChangeComponent>());
        hlodStateChangeQuery_ = Keep(Store.Query().All<HlodInfoComponent, HlodStateComponent, HlodProxyComponent, HlodSyncDelayComponent>().All<HlodStateChangeComponent>());
    }

    protected override void OnUpdate()
    {
        // Levels are not chosen either while a cutscene holds streaming, so the other side would never come.
        if (GlobalParameters.AvoidUpdate || hlodQuery_.IsEmpty && hlodStateChangeQuery_.IsEmpty)
            return;
        var changes = World.GetOrCreate<PreCheckUpdateSystem>().CreateBuffer();
        foreach (var chunk in hlodStateChangeQuery_)
            foreach (var i in chunk)
                if (IsReady(chunk, i))
                {
                    // The side that is shown is there: the other one goes.
                    if (chunk.Column<HlodStateComponent>()[i].Value)
                        SwitchChildren(changes, chunk, i, false);
                    else
                        Switch(changes, chunk.Column<HlodProxyComponent>()[i].Value, false);
                    changes.Remove<HlodStateChangeComponent>(chunk.Entities[i]);
                }
        foreach (var chunk in hlodQuery_)
            foreach (var i in chunk)
                Check(changes, chunk, i, GlobalParameters.FinalCalculatePosition);
    }

    static void Check(CommandBuffer changes, in Chunk chunk, int i, Vector3 from)
    {
        var info = chunk.Column<HlodInfoComponent>()[i];
        var (x, z) = (from.X - info.Center.X, from.Z - info.Center.Z);
        var isFar = x * x + z * z > info.SwitchDistance;
        ref var state = ref chunk.Column<HlodStateComponent>()[i];
        if (isFar == state.Value)
            return;
        state.Value = isFar;
        changes.Add<HlodStateChangeComponent>(chunk.Entities[i]);
        if (isFar)
            Switch(changes, chunk.Column<HlodProxyComponent>()[i].Value, true);
        else
            SwitchChildren(changes, chunk, i, true);
    }

    bool IsReady(in Chunk chunk, int i)
    {
        if (chunk.Column<HlodStateComponent>()[i].Value)
        {
            var proxy = chunk.Column<HlodProxyComponent>()[i].Value;
            return Store.Has<LodResourceLinkComponent>(proxy) && Store.Get<LodResourceLinkComponent>(proxy).ActiveLod != Entity.Null;
        }
        ref var delay = ref chunk.Column<HlodSyncDelayComponent>()[i];
        if (delay.DelayFrame-- > 0)
            return false;
        if (!GlobalParameters.IsSwitching)
            foreach (var child in chunk.Buffer<HlodChildBufferComponent>(i).AsSpan())
                if (!IsShown(child.Value))
                    return false;
        delay.DelayFrame = FramesBeforeSwitch;
        return true;
    }

    bool IsShown(Entity child)
    {
        if (!Store.Has<LodLevelComponent>(child) || !Store.Has<LodResourceLinkComponent>(child))
            return true;
        var (level, link) = (Store.Get<LodLevelComponent>(child).Level, Store.Get<LodResourceLinkComponent>(child));
        return level == -1 || level == link.ActiveLevel && link.ActiveLod != Entity.Null;
    }

    static void SwitchChildren(CommandBuffer changes, in Chunk chunk, int i, bool on)
    {
        foreach (var child in chunk.Buffer<HlodChildBufferComponent>(i).AsSpan())
            Switch(changes, child.Value, on);
    }

    static void Switch(CommandBuffer changes, Entity entity, bool on)
    {
        changes.SetHas<ValidComponent>(entity, on);
        changes.SetEnabled<ValidStateChangeComponent>(entity, true);
    }
}
