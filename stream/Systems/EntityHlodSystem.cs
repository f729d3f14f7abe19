/*
 * Decides by distance whether a group shows its proxy or its children, and changes sides in two
 * steps. Check flips the group's state, switches the new side on and marks the group with
 * HlodStateChangeComponent. In later updates IsReady watches the marked groups; once the new side
 * can be seen, the old one is switched off and the mark removed. The switches are recorded in a
 * buffer of PreCheckUpdateSystem, which runs after this system.
 */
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
            {
                var group = new HlodAspect(chunk, i);
                if (!IsReady(group))
                    continue;
                // The side that is shown is there: the other one goes.
                SwitchSide(changes, group, !group.Visible, false);
                changes.Remove<HlodStateChangeComponent>(group.Entity);
            }
        // Marked groups are not in this query, so a group cannot flip back before its last switch
        // is finished.
        foreach (var chunk in hlodQuery_)
            foreach (var i in chunk)
                Check(changes, new(chunk, i), GlobalParameters.FinalCalculatePosition);
    }

    static void Check(CommandBuffer changes, HlodAspect group, Vector3 from)
    {
        // Height does not count, and both sides of the comparison are squares: with a
        // SwitchDistance of 10000 the proxy takes over beyond 100 horizontally.
        var (x, z) = (from.X - group.Center.X, from.Z - group.Center.Z);
        var isFar = x * x + z * z > group.SwitchDistance;
        if (isFar == group.Visible)
            return;
        group.Visible = isFar;
        changes.Add<HlodStateChangeComponent>(group.Entity);
        SwitchSide(changes, group, isFar, true);
    }

    bool IsReady(HlodAspect group)
    {
        if (group.Visible)
            return Store.Has<LodResourceLinkComponent>(group.Proxy) && Store.Get<LodResourceLinkComponent>(group.Proxy).ActiveLod != Entity.Null;
        // Children just switched on may still have level -1, which IsShown accepts, so this wait
        // leaves time for levels to be chosen. Starting at 2, the first two calls return false and
        // the third goes on to the children.
        if (group.DelayFrame-- > 0)
            return false;
        // While IsSwitching is set the children are not asked, and the wait alone decides.
        for (var i = 0; i < group.ChildrenCount && !GlobalParameters.IsSwitching; i++)
            if (!IsShown(group[i]))
                return false;
        group.DelayFrame = FramesBeforeSwitch;
        return true;
    }

    bool IsShown(Entity child)
    {
        if (!Store.Has<LodLevelComponent>(child) || !Store.Has<LodResourceLinkComponent>(child))
            return true;
        var (level, link) = (Store.Get<LodLevelComponent>(child).Level, Store.Get<LodResourceLinkComponent>(child));
        // At level -1 no level is wanted, so there is nothing to wait for. Otherwise the wanted
        // level itself must be the active one, not merely some level.
        return level == -1 || level == link.ActiveLevel && link.ActiveLod != Entity.Null;
    }

    static void SwitchSide(CommandBuffer changes, HlodAspect group, bool proxy, bool on)
    {
        if (proxy)
            Switch(changes, group.Proxy, on);
        else
            for (var i = 0; i < group.ChildrenCount; i++)
                Switch(changes, group[i], on);
    }

    static void Switch(CommandBuffer changes, Entity entity, bool on)
    {
        changes.SetHas<ValidComponent>(entity, on);
        changes.SetEnabled<ValidStateChangeComponent>(entity, true);
    }
}
