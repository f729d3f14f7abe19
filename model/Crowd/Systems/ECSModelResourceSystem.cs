/*
 * Works off two lists in ECSModelResourceManager.resourceData: first the bodies to destroy, then
 * those to create. Destroying detaches whatever hangs on the bodies that go, gives back their
 * rented poses and then removes the entities. Creating builds an entity from one archetype and
 * fills it from the model's rig, controller and spring data, with limb IK, aim IK and springs
 * disabled until ECSModelSyncSystem switches them on. Mesh and renderers are not set here but by
 * ECSModelSyncSystem.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Makes the entities of new bodies and ends those of bodies that are gone, before anything is asked of them.</summary>
[InGroup(typeof(PreLateUpdateGroup), First = true)]
public sealed class ECSModelResourceSystem : EntitySystem
{
    /// <summary>
    /// Holds entities only while DestroyEntities runs; being a set, it lets an entity that is
    /// listed twice be freed just once.
    /// </summary>
    readonly HashSet<Entity> gone = [];
    Archetype modelProto_ = null!;
    EntityQuery attached = null!;

    protected override void OnCreate()
    {
        modelProto_ = Store.CreateArchetype(typeof(ECSModelComponent), typeof(LocalToWorld), typeof(LocalTransform), typeof(AttachBoneComponent), typeof(LinkedGroup),
            typeof(RigDefinitionComponent), typeof(RigPoseComponent), typeof(GroundPaceComponent), typeof(AnimatedSkinnedMeshComponent), typeof(SkinBoneComponent), typeof(PinchComponent), typeof(BoneBindTransformComponent), typeof(CullAnimationsTag),
            typeof(AnimatorControllerComponent), typeof(AnimatorControllerLayerComponent), typeof(AnimatorControllerEventComponent), typeof(AnimationToProcessComponent),
            typeof(AimIKComponent), typeof(AimIKAffectedBoneComponent), typeof(BodyIKComponent), typeof(TwoBoneIKComponent),
            typeof(DynamicboneComponent), typeof(DynamicbonejobComponent), typeof(SpringBone), typeof(ColliderTransformBuffer));
        attached = Store.Query().All<AttachBoneComponent, LocalTransform, LocalToWorld>().Build();
    }

    protected override void OnUpdate()
    {
        DestroyEntities();
        foreach (var model in ECSModelResourceManager.resourceData.createEntityList)
            Create(model);
        ECSModelResourceManager.resourceData.createEntityList.Clear();
    }

    internal void DestroyEntities()
    {
        var models = ECSModelResourceManager.resourceData.destroyEntityList;
        if (models.Count == 0)
            return;
        foreach (var model in models)
            gone.Add(model.entity);
        // Must come before the entities are destroyed, so that no body is left hanging on one that
        // no longer exists.
        Detach();
        foreach (var entity in gone)
        {
            Store.Lookup<RigPoseComponent>()[entity].Free();
            Store.Destroy(entity);
        }
        models.Clear();
        gone.Clear();
    }

    /// <summary>What hung on them stays where it is.</summary>
    void Detach()
    {
        foreach (var chunk in attached)
        {
            var parents = chunk.Column<AttachBoneComponent>();
            var places = chunk.Column<LocalTransform>();
            var worlds = chunk.Column<LocalToWorld>();
            foreach (var i in chunk)
            {
                if (!gone.Contains(parents[i].model))
                    continue;
                // Without a parent the local place counts as the world place, so the last world
                // matrix is taken apart into it. The default also sets the depth to 0.
                parents[i] = default;
                var place = worlds[i].Value;
                places[i] = new() { Position = place.GetColumn(3), Rotation = place.Rotation, Scale = place.LossyScale };
            }
        }
    }

    void Create(ECSModelData model)
    {
        // Set at once, because the sync system finds a body's entity through its model and passes
        // over models without one.
        var entity = model.entity = Store.Create(modelProto_);
        Store.Set(entity, new ECSModelComponent { uid = model.uid });
        Store.Set(entity, LocalTransform.Identity);
        Store.Set(entity, new RigDefinitionComponent { rigBlob = model.rig });
        ref var rig = ref model.rig.Value;
        // The pose is rented here and freed in DestroyEntities. It is filled with the rest pose,
        // without pinches, so that bone places can be read before any clip has played.
        var pose = RigPoseComponent.Rent(rig.bones.Length);
        RigPoser.Place(ref rig, RigPoser.Rest(ref rig, []), pose.Places);
        Store.Set(entity, pose);
        if (!model.useCulling)
            Store.Remove<CullAnimationsTag>(entity);
        AddLayers(model);
        AddLimbs(entity, ref rig);
        AddSprings(model);
    }

    /// <summary>Bones that the rig lacks are left out, and what hangs on them hangs on the one before.</summary>
    void AddSprings(ECSModelData model)
    {
        Store.SetEnabled<DynamicboneComponent>(model.entity, false);
        if (!model.springs.IsCreated)
            return;
        ref var rig = ref model.rig.Value;
        ref var springs = ref model.springs.Value;
        var (chains, bones, colliders) = (Store.Buffer<DynamicbonejobComponent>(model.entity), Store.Buffer<SpringBone>(model.entity), Store.Buffer<ColliderTransformBuffer>(model.entity));
        Span<uint> bits = stackalloc uint[DynamicboneBlob.MostColliders];
        // Colliders are packed, so a collider's bit follows its slot in the buffer and not its
        // place in the blob: if the bone of the second of three is missing, the bits are 1, 0 and
        // 2.
        for (var i = 0; i < Math.Min(springs.collidersArray.Length, bits.Length); i++)
            if (rig.IndexOf(springs.colliderTransformArr[i]) is >= 0 and var bone)
            {
                bits[i] = 1u << colliders.Length;
                colliders.Add(new() { colliderTrans = bone, colliderInfo = springs.collidersArray[i] });
            }
        Span<int> places = stackalloc int[DynamicboneBlob.MostBones];
        foreach (ref var chain in springs.parameters.AsSpan())
        {
            // A chain needs its root parent and its first bone to hang from; if the rig lacks
            // either, none of the chain is added, later bones included.
            if (chain.particles.Length == 0 || rig.IndexOf(chain.rootParentTransform) is not (>= 0 and var root) || !rig.HasRigBone(chain.particleTransformArr[0]))
                continue;
            var count = 0;
            for (var i = 0; i < Math.Min(chain.particles.Length, places.Length); i++)
            {
                var particle = chain.particles[i];
                // A default hash marks a tip without a bone of its own, which is kept; any other
                // hash that the rig does not know makes the particle drop out below.
                particle.Bone = chain.particleTransformArr[i] == default ? SpringBone.Tip : rig.IndexOf(chain.particleTransformArr[i]);
                // The list places maps a particle's index in the blob to its index among those
                // kept, so parents must come before children. With the middle of three in a row
                // missing, places becomes 0, 0, 1 and the last one's parent turns from 1 to 0.
                if (i > 0)
                    particle.Parent = places[particle.Parent];
                places[i] = particle.Parent;
                if (particle.Bone < 0 && chain.particleTransformArr[i] != default)
                    continue;
                places[i] = count++;
                bones.Add(particle);
            }
            // An empty list in the blob means all colliders; otherwise the bits of the listed ones
            // are joined, and one whose bone is missing adds nothing.
            var named = chain.colliders.Length == 0 ? DynamicbonejobComponent.AllColliders : 0;
            foreach (var shape in chain.colliders.AsSpan())
                named |= shape < bits.Length ? bits[shape] : 0;
            chains.Add(new() { chain = chain.headConfigInfo, headRootTransform = root, particleCount = count, colliders = named });
        }
    }

    void AddLayers(ECSModelData model)
    {
        var hasController = model.controller.IsCreated;
        Store.Set(model.entity, new AnimatorControllerComponent { speed = 1 });
        Store.SetEnabled<AnimatorControllerComponent>(model.entity, hasController);
        if (!hasController)
            return;
        var layers = Store.Buffer<AnimatorControllerLayerComponent>(model.entity);
        // Layers are added in the controller's order, so that a layer's index in the buffer equals
        // its layerIndex; PlayStates relies on that.
        for (var i = 0; i < model.controller.Value.layers.Length; i++)
            layers.Add(new() { ctrlPtr = model.controller, layerIndex = i, weight = 1, speed = 1 });
    }

    void AddLimbs(Entity entity, ref RigDefinitionBlob rig)
    {
        Store.SetEnabled<AimIKComponent>(entity, false);
        Store.SetEnabled<TwoBoneIKComponent>(entity, false);
        if (rig.aimIKData.IsValid)
        {
            Store.Set(entity, new AimIKComponent { angleLimits = rig.aimIKData.Value.angleLimits });
            var turned = Store.Buffer<AimIKAffectedBoneComponent>(entity);
            foreach (var bone in rig.aimIKData.Value.aimBones.AsSpan())
                turned.Add(new() { boneIndex = bone.boneIndex, weight = bone.weight });
        }
        if (!rig.twoBoneIKData.IsValid)
            return;
        ref var limbs = ref rig.twoBoneIKData.Value;
        Store.Set(entity, new BodyIKComponent { bodyBoneIndex = limbs.bodyBoneIndex, weight = 1 });
        var chains = Store.Buffer<TwoBoneIKComponent>(entity);
        AddLeg(TwoBoneIKTag.LeftFoot, limbs.leftLegIndex, limbs.leftFeetBottomHeight);
        AddLeg(TwoBoneIKTag.RightFoot, limbs.rightLegIndex, limbs.rightFeetBottomHeight);
        AddArm(TwoBoneIKTag.LeftHand, limbs.leftHandIndex);
        AddArm(TwoBoneIKTag.RightHand, limbs.rightHandIndex);
        // HipJ goes in as an arm whose three bones are all the body bone, so AskLeaders can treat
        // it like the other limbs.
        AddArm(TwoBoneIKTag.HipJ, new(limbs.bodyBoneIndex, limbs.bodyBoneIndex, limbs.bodyBoneIndex));

        void AddLeg(TwoBoneIKTag tag, TwoBoneIKData.LegBones bones, float height) =>
            chains.Add(new() { tag = tag, hint = bones.Ankle, mid = bones.Knee, upper = bones.Hip, hasToe = true, weight = 1, bodyWeight = 1, bottomOffset = height });
        void AddArm(TwoBoneIKTag tag, TwoBoneIKData.ArmBones bones) =>
            chains.Add(new() { tag = tag, hint = bones.Hand, mid = bones.Elbow, upper = bones.Shoulder, weight = 1, bodyWeight = 1 });
    }
}
