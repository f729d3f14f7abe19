/*
 * Switches an entity's existing colliders and moves them to another physics layer.
 * SetColliderEnabled keeps one bit per source in the entity's disable flags and then brings the
 * colliders in line; InitCollider reads the same flags, so a wish made before the body came still
 * holds. SyncPhysxLayer reaches the node colliders, not the proxies.
 */
using DAraz.Pool.Collections;
using ZPhysx;
using ZPhysx.Easy;

namespace Orvex.ZGame;

partial class ZColliderMgr
{
    /// <summary>Several may want the colliders of an entity off: they are on when nobody does.</summary>
    public void SetColliderEnabled(ZEntity entity, bool isEnabled, EPhysicsEnabledSource source)
    {
        // Source 2 owns bit 4: with flags 1, switching off gives 5, and switching on again gives
        // 1, so the colliders stay off for source 0.
        var (flags, bit) = (entity.GetAttr<int>(EAttrLocalType.EEntityPhysicsDisableFlags), 1 << (int)source);
        flags = isEnabled ? flags & ~bit : flags | bit;
        entity.SetAttr(EAttrLocalType.EEntityPhysicsDisableFlags, flags);
        var isOn = flags == 0;
        if (entity.IsBodyPart)
        {
            if (TryGetPartColliders(entity, out var parts))
                foreach (var (_, collider) in parts)
                    Switch(collider, isOn);
        }
        else if (TryGetCommonColliderList(entity, out var colliders))
        {
            // Off reaches the dodge box too, even in the middle of a dodge; on leaves it to
            // SetCheckColliderEnabled.
            foreach (var collider in colliders)
                // The box for dodges is on in dodges only.
                if (!isOn || !ZColliderExt.IsCheckColliderOfEntity(collider, entity))
                    Switch(collider, isOn);
        }
        else if (TryGetSimpleColliders(entity, out var proxies))
            foreach (var proxy in proxies)
                if (proxy && proxy.Enabled != isOn)
                {
                    proxy.Enabled = isOn;
                    if (isOn)
                        proxy.Transform.HasChanged = true;
                }
    }

    /// <summary>The body was put on another layer.</summary>
    public void SyncPhysxLayer(ZEntity entity, int layer)
    {
        if (HolderOf<ZNodeColliderComponent>(entity) is not { } holder)
            return;
        ref readonly var held = ref holder.Get<ZNodeColliderComponent>();
        // A list holds whole-body colliders, a dictionary those of parts; otherwise there is one
        // handle at most.
        switch (held.ColliderCollection)
        {
            case ZList<NodeColliderHandle> list:
                SetLayer(list, layer);
                break;
            case ZDictionary<int, ZList<NodeColliderHandle>> parts:
                foreach (var (_, part) in parts)
                    SetLayer(part, layer);
                break;
            default:
                SetLayer(held.SingleCollider, layer);
                break;
        }
    }

    static void SetLayer(ZList<NodeColliderHandle> colliders, int layer)
    {
        foreach (var collider in colliders)
            SetLayer(collider, layer);
    }

    static void SetLayer(NodeColliderHandle handle, int layer)
    {
        if (Nodes?.GetCollider(handle) is { } collider)
            PhysxExt.SetLayer(collider, layer);
    }

    static void Switch(Collider? collider, bool isOn)
    {
        if (collider is { IsValid: true } && collider.Enabled != isOn)
            collider.Enabled = isOn;
    }
}
