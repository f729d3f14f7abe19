/*
 * Carries out the requests gathered in ECSModelResourceManager.syncData, then clears them and
 * moves the bodies. OnUpdate takes them in a fixed order: attachments, looks, followed bones,
 * switches, animator layers and states, then bone transforms and IK. Switches come before animator
 * and aim requests because those check whether their component is enabled. ECSModelPlaceSystem can
 * call MoveBodies again later in the frame, so that places asked for late still count.
 */
using System.Runtime.InteropServices;
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Does to bodies what was asked of them, in the same frame. Those that are gone since are passed over.</summary>
[InGroup(typeof(PreLateUpdateGroup)), After(typeof(ECSModelResourceSystem))]
public sealed partial class ECSModelSyncSystem : EntitySystem
{
    static SyncDataSingleton Asked => ECSModelResourceManager.syncData;

    protected override void OnCreate() =>
        rendererProto_ = Store.CreateArchetype(typeof(AnimatedRendererComponent), typeof(LocalToWorld), typeof(RenderBounds), typeof(WorldRenderBounds), typeof(MeshMaterial), typeof(SkinPlace), typeof(RenderFilter));

    protected override void OnUpdate()
    {
        foreach (var (uid, to) in Asked.syncAttachBoneMap)
            if (TryFind(uid, out var entity))
                Attach(entity, to);
        SetRendererSettings();
        foreach (var uid in Asked.syncMeshSet)
            if (ECSModelResourceManager.Find(uid) is { } model)
                SetRenderers(model);
        foreach (var (uid, bone) in Asked.syncBindTransformMap)
            if (TryFind(uid, out var entity))
                Bind(entity, bone);
        foreach (var (uid, switches) in Asked.syncSwitchMap)
            if (ECSModelResourceManager.Find(uid) is { } model)
                Switch(model, switches);
        SetLayers();
        PlayStates();
        MixStates();
        foreach (var ((uid, bone), to) in Asked.syncTransformMap)
            if (TryFind(uid, out var entity))
                SetTransform(entity, bone, to);
        foreach (var (uid, look) in Asked.syncAimIKMap)
            if (TryFind(uid, out var entity) && Store.IsEnabled<AimIKComponent>(entity))
                SetAimIK(entity, look);
        foreach (var (uid, body) in Asked.syncBodyIKMap)
            if (TryFind(uid, out var entity))
            {
                ref var ik = ref Store.Lookup<BodyIKComponent>()[entity];
                (ik.bodyIKType, ik.weight) = (body.bodyIKType, body.weight);
            }
        // Attachments are done by now, and MoveBodies holds back bodies still found in
        // syncAttachBoneMap, so the requests are cleared first.
        Asked.ClearSyncData();
        MoveBodies();
    }

    /// <summary>Who is still to come, or to change what he hangs on, goes there with the next frame.</summary>
    internal void MoveBodies()
    {
        var moved = CollectionsMarshal.AsSpan(Asked.syncPlaceList);
        var (places, waiting) = (Store.Lookup<LocalTransform>(), 0);
        // Models that wait are packed to the front of the same list, which is then cut: of A, B
        // and C with only B waiting, B moves to slot 0 and the count becomes 1. A model already
        // moved has no dirty bits left, so a second entry of it drops out.
        foreach (var model in moved)
            if (model.Moved.dirtyBit == 0)
                continue;
            else if (model.entity == default || Asked.syncAttachBoneMap.Count > 0 && Asked.syncAttachBoneMap.ContainsKey(model.uid))
                moved[waiting++] = model;
            else
            {
                // LocalTransform is relative to the bone the body hangs on, so a place given along
                // with a new attachment would be wrong on the old one; that is why such bodies
                // wait.
                model.Moved.ApplyTo(ref places[model.entity]);
                model.Moved = default;
            }
        CollectionsMarshal.SetCount(Asked.syncPlaceList, waiting);
    }

    static bool TryFind(uint uid, out Entity entity)
    {
        entity = ECSModelResourceManager.Find(uid)?.entity ?? default;
        return entity != default;
    }

    /// <summary>
    /// Negative when the rig lacks the bone, which callers use as their test.
    /// </summary>
    int BoneOf(Entity entity, Hash128 bone) => Store.Lookup<RigDefinitionComponent>()[entity].rigBlob.Value.IndexOf(bone);

    /// <summary>A bone that is not there lets go of the body, too.</summary>
    void Attach(Entity entity, ECSModelAttachBone to)
    {
        var attached = Store.Lookup<AttachBoneComponent>();
        // An unknown other body also gives -1 and so detaches. LocalTransform is left as it is and
        // from then on counts as a place in the world.
        var bone = TryFind(to.attachUid, out var other) ? BoneOf(other, to.attachBoneHash) : -1;
        if (bone < 0)
        {
            SetDepth(entity, default, 0, 0);
            return;
        }
        // Walks up from the new parent, itself included. A ring would make the walks along
        // AttachBoneComponent and the recursion in SetDepth endless, so the request is refused and
        // the old attachment stays.
        for (var above = other; above != default; above = attached[above].model)
            if (above == entity)
            {
                ZDebug.LogError("model {0} can't hang on {1}, which hangs on it", Store.Get<ECSModelComponent>(entity).uid, to.attachUid);
                return;
            }
        SetDepth(entity, other, bone, attached[other].depth + 1);
    }

    /// <summary>Whatever hangs on the body comes deeper or higher with it.</summary>
    void SetDepth(Entity entity, Entity on, int bone, int depth)
    {
        ref var attached = ref Store.Lookup<AttachBoneComponent>()[entity];
        var isDeeper = attached.depth != depth;
        attached = new() { model = on, boneIndex = bone, depth = depth };
        // Depths further down follow from this one, so they need a visit only when it changes: a
        // rider going from 0 to 1 takes the sword in his hand from 1 to 2.
        if (!isDeeper)
            return;
        foreach (var chunk in bodies ??= Store.Query().All<AttachBoneComponent>().Build())
            foreach (var i in chunk)
                if (chunk.Column<AttachBoneComponent>()[i] is var other && other.model == entity)
                    SetDepth(chunk.Entities[i], entity, other.boneIndex, depth + 1);
    }

    EntityQuery? bodies;

    void Bind(Entity entity, Hash128 bone)
    {
        var bound = Store.Buffer<BoneBindTransformComponent>(entity);
        // Keeps one entry per bone, so a bone asked for again is not told twice a frame.
        foreach (ref var known in bound.AsSpan())
            if (known.hash == bone)
                return;
        bound.Add(new() { hash = bone, boneIndex = BoneOf(entity, bone) });
    }

    void SetTransform(Entity entity, Hash128 bone, in ECSModelTransform to)
    {
        if (BoneOf(entity, bone) is not (>= 0 and var index))
            return;
        ref var pinch = ref PinchOf(entity, index);
        // Bits add up over calls: a rotation asked for now leaves a position set earlier in force.
        pinch.dirtyBit |= to.dirtyBit;
        if ((to.dirtyBit & TransformParts.Position) != 0)
            pinch.pos = to.position;
        if ((to.dirtyBit & TransformParts.Rotation) != 0)
            pinch.rot = to.rotation;
        if ((to.dirtyBit & TransformParts.Scale) != 0)
            pinch.scale = to.scale;
    }

    ref PinchComponent PinchOf(Entity entity, int bone)
    {
        var all = Store.Buffer<PinchComponent>(entity);
        for (var i = 0; i < all.Length; i++)
            if (all[i].boneIndex == bone)
                return ref all[i];
        // The ref is taken from the buffer after adding, so that the caller writes to the stored
        // entry and not to a copy.
        all.Add(new() { boneIndex = bone });
        return ref all[all.Length - 1];
    }

    void SetAimIK(Entity entity, in ECSModelAimIK look)
    {
        ref var aim = ref Store.Lookup<AimIKComponent>()[entity];
        (aim.aimPosition, aim.weight) = (look.aimPosition, look.weight);
        ReadOnlySpan<Vector4> weights = [look.affectWeight0, look.affectWeight1];
        var bones = Store.Buffer<AimIKAffectedBoneComponent>(entity).AsSpan();
        // Two vectors of four hold up to 8 weights; the bone at index 5 takes component 1 of the
        // second. Bones beyond the eighth keep the weight they have.
        for (var i = 0; i < Math.Min(bones.Length, weights.Length * 4); i++)
            bones[i].weight = weights[i / 4][i % 4];
    }

    void Switch(ECSModelData model, in ECSModelSwitchData switches)
    {
        ref var rig = ref model.rig.Value;
        // A switch that is not meant leaves its part as it is, and one that needs a controller or
        // IK data stays off without it.
        if (switches.IsMeant(ECSModelSwitchData.ESwitch.Visible))
            SetVisible(model, switches.IsOn(ECSModelSwitchData.ESwitch.Visible));
        if (switches.IsMeant(ECSModelSwitchData.ESwitch.Animator))
            Store.SetEnabled<AnimatorControllerComponent>(model.entity, switches.IsOn(ECSModelSwitchData.ESwitch.Animator) && model.controller.IsCreated);
        if (switches.IsMeant(ECSModelSwitchData.ESwitch.AimIK))
            Store.SetEnabled<AimIKComponent>(model.entity, switches.IsOn(ECSModelSwitchData.ESwitch.AimIK) && rig.aimIKData.IsValid);
        if (switches.IsMeant(ECSModelSwitchData.ESwitch.DynamicBone))
            SwitchSprings(model.entity, switches.IsOn(ECSModelSwitchData.ESwitch.DynamicBone));
        if (!switches.IsMeant(ECSModelSwitchData.ESwitch.TwoBoneIK))
            return;
        var isOn = switches.IsOn(ECSModelSwitchData.ESwitch.TwoBoneIK) && rig.twoBoneIKData.IsValid;
        Store.SetEnabled<TwoBoneIKComponent>(model.entity, isOn);
        // Keeps what came from the rig and lets targets fall back to their defaults, so that none
        // from before is used.
        if (isOn)
            foreach (ref var limb in Store.Buffer<TwoBoneIKComponent>(model.entity).AsSpan())
                limb = new() { tag = limb.tag, hint = limb.hint, mid = limb.mid, upper = limb.upper, hasToe = limb.hasToe, bottomOffset = limb.bottomOffset, weight = 1 };
    }

    /// <summary>They begin from rest.</summary>
    void SwitchSprings(Entity entity, bool isOn)
    {
        var chains = Store.Buffer<DynamicbonejobComponent>(entity).AsSpan();
        isOn &= !chains.IsEmpty;
        // Asking for the state it already has must not stop chains that are swinging.
        if (isOn == Store.IsEnabled<DynamicboneComponent>(entity))
            return;
        Store.SetEnabled<DynamicboneComponent>(entity, isOn);
        foreach (ref var one in chains)
            one.chain.Stop();
    }
}
