/*
 * Runs once the bodies have their world matrices and passes results on to listeners. A first round
 * over the bodies calls the controller events and hands on the world places of followed bones. A
 * second round asks for limb targets, so that by then the followed bones of all bodies are up to
 * date. DisposeUnusedAssets runs only after the listeners have been called.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Tells those outside what became of bodies in this frame: of their states, and where the bones are that somebody follows.</summary>
[InGroup(typeof(PreLateUpdateGroup)), After(typeof(ECSModelPlaceSystem))]
public sealed class ECSModelPostSystem : EntitySystem
{
    EntityQuery bodies = null!;

    protected override void OnCreate() => bodies = Store.Query().All<ECSModelComponent, LocalToWorld, AnimatorControllerEventComponent, BoneBindTransformComponent>().All<RigPoseComponent>().Build();

    protected override void OnUpdate()
    {
        foreach (var chunk in bodies)
            foreach (var i in chunk)
                if (ECSModelResourceManager.Find(chunk.Column<ECSModelComponent>()[i].uid) is { } model)
                {
                    TellEvents(model, chunk.Buffer<AnimatorControllerEventComponent>(i));
                    if (model.Followed is { } followed)
                        foreach (ref var bone in chunk.Buffer<BoneBindTransformComponent>(i).AsSpan())
                            followed.SyncTransform(bone.hash, PlaceOf(chunk.Column<LocalToWorld>()[i].Value * chunk.Column<RigPoseComponent>()[i].Places[bone.boneIndex]));
                }
        // Riders hold on to their mounts, which may come after them.
        foreach (var chunk in bodies)
            foreach (var i in chunk)
                if (ECSModelResourceManager.Find(chunk.Column<ECSModelComponent>()[i].uid) is { } model)
                    AskLeaders(model);
        ECSModelResourceManager.DisposeUnusedAssets();
    }

    /// <summary>Where limbs are to be in the next frame.</summary>
    void AskLeaders(ECSModelData model)
    {
        var body = model.entity;
        if (model.Limbs is not { } leaders || !Store.IsEnabled<TwoBoneIKComponent>(body) || Store.Has<CullAnimationsTag>(body) && Store.IsEnabled<CullAnimationsTag>(body))
            return;
        // Offsets are in the body's own size: 0.1 on a body scaled to 2 is passed on as 0.2.
        var size = Store.Get<LocalToWorld>(body).Value.LossyScale.Y;
        // One try spans the whole body: a throw skips its remaining limbs and the body offset,
        // while other bodies still get their turn.
        try
        {
            // Switching the limbs on resets hintOrgPos to zero, so a limb is asked about only once
            // something has set it. The ref arguments let the listener write its targets straight
            // into the buffer.
            foreach (ref var limb in Store.Buffer<TwoBoneIKComponent>(body).AsSpan())
                if (limb.hintOrgPos != Vector3.Zero)
                    leaders.OnTwoBoneIKAction(limb.tag, limb.bottomOffset * size, limb.hintOrgPos, limb.midOrgPos, ref limb.hintPos, ref limb.hintNormal, ref limb.midPos, ref limb.bodyWeight);
            leaders.OnBodyAction(Store.Get<BodyIKComponent>(body).currentBodyOffset);
        }
        catch (Exception e)
        {
            Report(e);
        }
    }

    static void TellEvents(ECSModelData model, DynamicBuffer<AnimatorControllerEventComponent> events)
    {
        // Each call has its own try, so a throw loses only that event; clearing afterwards keeps
        // events from being told twice.
        for (var i = 0; i < events.Length; i++)
            try
            {
                ECSModelResourceManager.CallControllerEvent(model, events[i]);
            }
            catch (Exception e)
            {
                Report(e);
            }
        events.Clear();
    }

    /// <summary>One listener that fails does not keep the others from hearing.</summary>
    static void Report(Exception e) => ZDebug.LogError(e, "A listener of a crowd body failed");

    static BoneTransform PlaceOf(in Matrix4x4 place) => new() { pos = place.GetColumn(3), rot = place.Rotation, scale = place.LossyScale };
}
