/*
 * Keeps the winds that act on Host in one slot per kind and asks them for their share of the
 * speed. The attach methods rent a record, place it through Attach and fill in its values;
 * ProcessAttachedVelocity then lets it add speed or, once it has expired, fade. A stopped wind
 * stays in its slot while it fades, until another of its kind replaces it or ClearAttachInfos
 * empties the slots.
 */
using DAraz.Interface;
using DAraz.Pool;
using Orvex.Utility;
using Quilmet.ZRpc;
using Zservice;

namespace Orvex.ZGame;

/// <summary>The winds that have hold of an entity, at most one of each kind.</summary>
public sealed class AttachVelocityComp : ZComponent, ISceneLifecycle
{
    /// <summary>
    /// The kind's number is the index, so the length is one more than that of WindTornado.
    /// </summary>
    readonly AttachVelocityBase?[] attached_ = new AttachVelocityBase?[(int)EAttachVelocitySource.WindTornado + 1];

    public void WindZoneAttach(long entityUuid, long sourceEntUuid, float attachSpeed, float windZoneHeight)
    {
        if (!TryGetSource(entityUuid, sourceEntUuid, out var source))
            return;
        var info = Attach(ZObjectPool<WindZoneAttachVelInfo>.Shared.Rent(), source);
        // The records push along Forward, so the source's up axis is turned into a look rotation.
        // It is taken once: a source that turns later doesn't turn the wind.
        info.SpeedRotation = ZMathExtension.LookRotation(source.GetAttrDir() * Vector3.Up);
        info.AttachSpeed = attachSpeed;
        info.WindZoneHeight = windZoneHeight;
    }

    /// <summary>Pushes out of the ring on the side that the entity heads for.</summary>
    public void WindRingAttach(long entityUuid, long sourceEntUuid, float attachSpeed, float decelerate)
    {
        if (!TryGetSource(entityUuid, sourceEntUuid, out var source))
            return;
        var heading = ZMathExtension.LookRotation(Host.GetLocalAttrVirtualTargetPos() - Host.GetLocalAttrVirtualPos());
        var up = ZMathExtension.LookRotation(source.GetAttrDir() * Vector3.Up);
        var info = Attach(ZObjectPool<WindRingAttachVelInfo>.Shared.Rent(), source);
        // Rotations 60 degrees apart choose the source's up axis, 120 apart its down axis, and
        // exactly 90 still counts as up. The side is settled here and doesn't follow later changes
        // of heading.
        info.SpeedRotation = Quaternion.Angle(heading, up) <= 90 ? up : ZMathExtension.LookRotation(source.GetAttrDir() * Vector3.Down);
        info.AttachSpeed = attachSpeed;
        info.Decelerate = decelerate;
    }

    public void WindTornadoAttach(long entityUuid, long sourceEntUuid, float verticalParam, float horizontalToCenterParam, float horizontalToTangentParam)
    {
        if (!TryGetSource(entityUuid, sourceEntUuid, out var source))
            return;
        var info = Attach(ZObjectPool<WindTornadoAttachVelInfo>.Shared.Rent(), source);
        info.VerticalParam = verticalParam;
        info.HorizontalToCenterParam = horizontalToCenterParam;
        info.HorizontalToTangentParam = horizontalToTangentParam;
    }

    public void StopAttachVelocity(int sourceType)
    {
        // Marks the wind and leaves it in its slot, so that ProcessAttachedVelocity can let it
        // fade.
        if (Find((EAttachVelocitySource)sourceType) is { } info)
            info.IsExpired = true;
    }

    /// <summary>What a wind adds to the speed in this frame.</summary>
    public Vector3 ProcessAttachedVelocity(EAttachVelocitySource source, Vector3 curVelocity, float deltaTime, bool isEntityForward)
    {
        if (Find(source) is not { } info)
            return Vector3.Zero;
        // A lost source expires the wind for good: the flag stays set even if the entity turns up
        // again.
        info.IsExpired |= ZEntityMgr.Instance.GetEntity(info.SourceEntUuid) == null;
        return info.IsExpired ? info.DoDecline(curVelocity, deltaTime, isEntityForward) : info.DoAddition(curVelocity, deltaTime, isEntityForward);
    }

    /// <returns>false unless such a wind blows now</returns>
    public bool GetAttachSourceInfo(EAttachVelocitySource source, out long uuid, out Vector3 pos, out Quaternion rot)
    {
        (uuid, pos, rot) = (0, Vector3.Zero, Quaternion.Identity);
        // The source is looked up here too, because IsExpired learns of its loss only when the
        // velocity is processed.
        if (Find(source) is not { IsExpired: false } info || ZEntityMgr.Instance.GetEntity(info.SourceEntUuid) is not { } entity)
            return false;
        (uuid, pos, rot) = (info.SourceEntUuid, entity.GetLocalAttrVirtualPos(), entity.GetLocalAttrVirtualRot());
        return true;
    }

    public void ResetAttachedCurrentSpeed()
    {
        // The winds stay attached: a zone builds up its speed from zero again, while a ring is
        // back at full speed with its next addition.
        foreach (var info in attached_)
            info?.ResetSpeed();
    }

    /// <summary>Tells the server how the wind blows the player.</summary>
    public void SyncAttachVelocity(float attachSpeed, Quaternion speedDir)
    {
        // Without a world proxy the message is dropped.
        if (!Host.IsPlayer || ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } world)
            return;
        var angles = speedDir.EulerAngles;
        world.AttachVelocity(attachSpeed, angles.X, angles.Y, angles.Z, 0, 0);
    }

    public void SyncResetAttachVelocity()
    {
        if (Host.IsPlayer)
            ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.ResetAttachVelocity(0, 0);
    }

    public void ClearAttachInfos()
    {
        // The loop goes by reference so that null reaches the array itself. A recycled record left
        // in its slot could still be found and be recycled a second time.
        foreach (ref var info in attached_.AsSpan())
        {
            info?.Recycle();
            info = null;
        }
    }

    public override void OnDestroy() => ClearAttachInfos();

    public void OnEnterScene(int sceneId) => ClearAttachInfos();
    public void OnLeaveScene() { }
    public void OnClientEnterScene(int sceneId) { }
    public void OnAfterEnterScene(int sceneId) { }
    public void OnEndSwitchScene() { }

    /// <summary>
    /// The cast to uint makes a negative number huge, so one comparison refuses both ends of the
    /// range; StopAttachVelocity passes in a plain int.
    /// </summary>
    AttachVelocityBase? Find(EAttachVelocitySource source) => (uint)source < (uint)attached_.Length ? attached_[(int)source] : null;

    T Attach<T>(T info, ZEntity source) where T : AttachVelocityBase
    {
        info.Host = Host;
        info.SourceEntUuid = source.Uuid;
        ref var place = ref attached_[(int)info.AttachSourceType];
        // The old record of this kind goes back to the pool before its slot is overwritten; its
        // speed is not carried over.
        place?.Recycle();
        place = info;
        return info;
    }

    static bool TryGetSource(long entityUuid, long sourceEntUuid, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out ZEntity? source)
    {
        source = ZEntityMgr.Instance.GetEntity(sourceEntUuid);
        return source != null && ZEntityMgr.Instance.GetEntity(entityUuid) != null;
    }
}
