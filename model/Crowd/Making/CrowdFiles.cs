/*
 * Turns plain descriptions of rigs, controller layers, spring chains and clips into blobs, and
 * returns each as the bytes of a file. The four public methods keep no state and can be called in
 * any order: each fills a BlobBuilder from its root, builds the blob and hands it to
 * BlobFile.Write with the same FileVersion. Bones are stored under the hash of their name, not the
 * name itself, so a rig, its clips, masks and springs fit together only if they spell a bone
 * alike.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Writes what crowd bodies are made from. The content build calls it.</summary>
public static class CrowdFiles
{
    /// <summary>
    /// A pose of length 0 is stored as 1/30 long, and Clip then writes -1 instead of its reference
    /// time.
    /// </summary>
    const float ShortestClip = 1f / 30;
    const int Number = 4;

    /// <param name="bones">the body itself first; parents by their places in the list</param>
    /// <param name="human">by what people call them; null for a body that looks at nobody and has no human limbs</param>
    public static byte[] Rig(string name, (string Name, int Parent, LocalTransform Place)[] bones, Dictionary<string, string>? human)
    {
        using var builder = new BlobBuilder();
        ref var rig = ref builder.Root<RigDefinitionBlob>();
        rig.hash = FixedStringExtensions.CalculateHash128(name);
        var hashes = new Hash128[bones.Length];
        // Bone 0 is the body itself and gets no hash of its name. A later bone whose name is taken
        // is hashed with its index: a second "Arm" at index 7 becomes "Arm 7".
        for (var i = 1; i < bones.Length; i++)
        {
            hashes[i] = FixedStringExtensions.CalculateHash128(bones[i].Name);
            // Of several with one name the first can be asked for.
            for (var other = 1; other < i; other++)
                if (hashes[other] == hashes[i])
                    hashes[i] = FixedStringExtensions.CalculateHash128($"{bones[i].Name} {i}");
        }
        // The body stays first and the others are sorted by hash. order leads from the new index
        // to the old one, and places leads back: order [0, 3, 1, 2] gives places [0, 2, 3, 1]. A
        // child may now stand before its parent. There must be at least one bone, since Range
        // throws on a negative count.
        int[] order = [0, .. Enumerable.Range(1, bones.Length - 1).OrderBy(i => hashes[i])];
        var places = new int[bones.Length];
        for (var i = 0; i < order.Length; i++)
            places[order[i]] = i;
        var blobs = builder.Allocate(ref rig.bones, bones.Length);
        for (var i = 0; i < order.Length; i++)
        {
            var (_, parent, place) = bones[order[i]];
            // Parents are given by their old index and have to go through places. The body gets
            // -1, whatever parent the caller gave it.
            blobs[i] = new() { hash = hashes[order[i]], parentBoneIndex = i == 0 ? -1 : places[parent], refPose = new(place.Position, place.Rotation, place.Scale), humanBodyPart = -1 };
        }
        for (var i = 0; i < order.Length; i++)
        {
            // Children are found and stored by their new index. The search starts at 1, so the
            // body is never taken for a child of its own.
            int[] children = [.. Enumerable.Range(1, order.Length - 1).Where(child => places[bones[order[child]].Parent] == i)];
            children.CopyTo(builder.Allocate(ref blobs[i].childIndex, children.Length));
        }
        // A human name leads to a bone name, then to the old index, then to the new one. Of bones
        // with one name FindIndex takes the first, which is also the one that kept its plain hash.
        // A name that no bone has gives -1, and the lookup in places throws.
        if (human != null)
            AddLimbs(builder, ref rig, human.ContainsKey, bone => places[Array.FindIndex(bones, other => other.Name == human[bone])], bone => PlaceOf(bones, human[bone]).Y);
        using var made = builder.Build<RigDefinitionBlob>();
        return BlobFile.Write(made, ECSModelResourceManager.FileVersion);
    }

    /// <summary>
    /// The functions passed in answer with new indices, so what is written here fits the sorted
    /// bones.
    /// </summary>
    static void AddLimbs(BlobBuilder builder, ref RigDefinitionBlob rig, Func<string, bool> has, Func<string, int> bone, Func<string, float> heightOf)
    {
        ref var looks = ref builder.Allocate(ref rig.aimIKData);
        looks.angleLimits = new(-MathF.PI / 2, MathF.PI / 2);
        // Those of the three that the body lacks are left out, and the list may end up empty.
        AimIKBoneData[] turned = [.. new[] { "Spine", "Neck", "Head" }.Where(has).Select(name => new AimIKBoneData { boneIndex = bone(name), weight = 1 })];
        turned.CopyTo(builder.Allocate(ref looks.aimBones, turned.Length));
        // Hips decide whether there are limbs at all. Once they are named, the bones asked for
        // below must be named too, or the lookup throws.
        if (!has("Hips"))
            return;
        builder.Allocate(ref rig.twoBoneIKData) = new()
        {
            bodyBoneIndex = bone("Hips"), leftFeetBottomHeight = heightOf("LeftFoot"), rightFeetBottomHeight = heightOf("RightFoot"),
            leftLegIndex = new(bone("LeftFoot"), bone("LeftLowerLeg"), bone("LeftUpperLeg"), bone("LeftToes")),
            rightLegIndex = new(bone("RightFoot"), bone("RightLowerLeg"), bone("RightUpperLeg"), bone("RightToes")),
            leftHandIndex = new(bone("LeftHand"), bone("LeftLowerArm"), bone("LeftUpperArm")),
            rightHandIndex = new(bone("RightHand"), bone("RightLowerArm"), bone("RightUpperArm")),
        };
    }

    /// <summary>At rest, seen from the body.</summary>
    static Vector3 PlaceOf((string Name, int Parent, LocalTransform Place)[] bones, string bone)
    {
        // Starts at the bone's own origin and carries the point up through one parent after
        // another. It stops before bone 0, so the body's own placement does not count. Without
        // rotation or scale, hips at height 1, two leg bones at -0.45 each and a foot at 0 come to
        // 0.1. The indices are the old ones, as in the caller's list.
        var place = Vector3.Zero;
        for (var at = Array.FindIndex(bones, other => other.Name == bone); at > 0; at = bones[at].Parent)
            place = bones[at].Place.Matrix.MultiplyPoint3x4(place);
        return place;
    }

    /// <param name="firstAdditive">that one and those above it go over the others</param>
    /// <param name="masks">the bones of each layer, and after them those that clips may ask for; null or none for the whole body</param>
    public static byte[] Controller(int layers, int firstAdditive, string[]?[] masks)
    {
        using var builder = new BlobBuilder();
        ref var controller = ref builder.Root<ControllerBlob>();
        var blobs = builder.Allocate(ref controller.avatarMasks, masks.Length);
        // A null mask still takes up its slot, so a mask keeps the index that the caller gave it.
        for (var i = 0; i < masks.Length; i++)
            if (masks[i] is { } bones)
                bones.Select(FixedStringExtensions.CalculateHash128).ToArray().CopyTo(builder.Allocate(ref blobs[i].includedBoneHashes, bones.Length));
        var all = builder.Allocate(ref controller.layers, layers);
        // Layer i uses mask i, so masks needs at least as many entries as there are layers. A null
        // or empty one gives -1. With 3 layers and firstAdditive 2, layers 0 and 1 override and
        // layer 2 is additive.
        for (var i = 0; i < layers; i++)
            all[i] = new() { avatarMaskIndex = masks[i] is { Length: > 0 } ? i : -1, blendingMode = i >= firstAdditive ? AnimationBlendingMode.Additive : AnimationBlendingMode.Override };
        using var made = builder.Build<ControllerBlob>();
        return BlobFile.Write(made, ECSModelResourceManager.FileVersion);
    }

    /// <param name="chains">each with the bone that it hangs on, which may be none; tips have no name. Values are damping, elasticity, stiffness, inertia and radius. With no shapes named it keeps off all</param>
    /// <param name="colliders">as their bones have them: the ends of a capsule, or a point of a plane and where it looks</param>
    public static byte[] Springs(string name, (string? On, float Rate, float Weight, Vector3 Force, int Axis, (string? Name, int Parent, LocalTransform Place, float[] Values)[] Bones, int[] Colliders)[] chains,
        (string Bone, Vector3 From, Vector3 To, float Radius, bool IsPlane, bool IsInside)[] colliders)
    {
        using var builder = new BlobBuilder();
        ref var springs = ref builder.Root<DynamicboneBlob>();
        springs.hash = FixedStringExtensions.CalculateHash128(name);
        var all = builder.Allocate(ref springs.parameters, chains.Length);
        for (var i = 0; i < all.Length; i++)
        {
            var (on, rate, weight, force, axis, bones, named) = chains[i];
            all[i].rootParentTransform = FixedStringExtensions.CalculateHash128(on);
            all[i].headConfigInfo = new() { UpdateRate = rate, Weight = weight, Force = force, FreezeAxis = axis };
            // The hashes here and the particles below run in the same order: entry i of both is
            // the same bone. A particle's Parent is copied as given, so that order must not
            // change.
            bones.Select(bone => FixedStringExtensions.CalculateHash128(bone.Name)).ToArray().CopyTo(builder.Allocate(ref all[i].particleTransformArr, bones.Length));
            named.CopyTo(builder.Allocate(ref all[i].colliders, named.Length));
            bones.Select(bone => new SpringBone
            {
                Parent = bone.Parent, LocalPosition = bone.Place.Position, LocalRotation = bone.Place.Rotation,
                Damping = bone.Values[0], Elasticity = bone.Values[1], Stiffness = bone.Values[2], Inert = bone.Values[3], Radius = bone.Values[4],
            }).ToArray().CopyTo(builder.Allocate(ref all[i].particles, bones.Length));
        }
        // Bones and shapes of the colliders are two lists in step, both in the caller's order.
        colliders.Select(one => FixedStringExtensions.CalculateHash128(one.Bone)).ToArray().CopyTo(builder.Allocate(ref springs.colliderTransformArr, colliders.Length));
        colliders.Select(one => new SpringCollider(one.From, one.To, one.Radius, one.IsPlane, one.IsInside)).ToArray().CopyTo(builder.Allocate(ref springs.collidersArray, colliders.Length));
        using var made = builder.Build<DynamicboneBlob>();
        return BlobFile.Write(made, ECSModelResourceManager.FileVersion);
    }

    /// <param name="tracks">what a clip does to the position (0), the rotation (1) or the scale (2) of a bone, a curve for each number; or (4) a number by its own name</param>
    public static byte[] Clip(string name, float length, bool isLooping, float referenceTime, (string Bone, int Part, CurveKey[][] Curves)[] tracks)
    {
        using var builder = new BlobBuilder();
        ref var clip = ref builder.Root<AnimationClipBlob>();
        (clip.hash, clip.length, clip.looped, clip.additiveReferencePoseTime) = (FixedStringExtensions.CalculateHash128(name), Math.Max(length, ShortestClip), isLooping, length > 0 ? referenceTime : -1);
        // Tracks for position, rotation and scale of one bone come together in one entry. Grouping
        // also makes the hashes distinct, which the perfect hash needs.
        var bones = tracks.Where(track => track.Part != Number).GroupBy(track => FixedStringExtensions.CalculateHash128(track.Bone)).ToArray();
        Hash128PerfectHashed[] hashes = [.. bones.Select(bone => new Hash128PerfectHashed(bone.Key))];
        if (hashes.Length > 0)
        {
            // The table of seeds goes into the file, because a bone's slot can only be worked out
            // with it.
            var table = PerfectHash.MakeTable<Hash128PerfectHashed>(hashes);
            table.CopyTo(builder.Allocate(ref clip.bonesPerfectHashSeedTable, table.Length));
            var blobs = builder.Allocate(ref clip.bones, bones.Length);
            foreach (var bone in bones)
            {
                // The slot comes from the hash and not from the order of the tracks. A reader has
                // to ask the table in the same way.
                ref var blob = ref blobs[PerfectHash.QueryPerfectHashTable(table, new Hash128PerfectHashed(bone.Key))];
                blob.hash = bone.Key;
                (BindingType Binding, int Channel, CurveKey[] Keys)[] curves = [.. bone.SelectMany(track => track.Curves.Select((keys, i) => (BindingOf(track.Part), i, Moves(keys) ? keys : keys[..1])))];
                var into = builder.Allocate(ref blob.animationCurves, curves.Length);
                for (var i = 0; i < curves.Length; i++)
                {
                    (into[i].bindingType, into[i].channelIndex) = (curves[i].Binding, (short)curves[i].Channel);
                    Fill(builder, ref into[i], curves[i].Keys);
                }
            }
        }
        // Named numbers stay out of the bone table. Each has one curve, so only Curves[0] is read,
        // and its keys are kept even if it never moves.
        var numbers = tracks.Where(track => track.Part == Number).ToArray();
        var marks = builder.Allocate(ref clip.ikCurves, numbers.Length);
        for (var i = 0; i < marks.Length; i++)
        {
            marks[i].hash = AnimationClipBlob.NameOf(numbers[i].Bone);
            Fill(builder, ref builder.Allocate(ref marks[i].animationCurves, 1)[0], numbers[i].Curves[0]);
        }
        using var made = builder.Build<AnimationClipBlob>();
        return BlobFile.Write(made, ECSModelResourceManager.FileVersion);
    }

    /// <summary>
    /// Writes straight into the blob through the reference. Keys keep the order they come in.
    /// </summary>
    static void Fill(BlobBuilder builder, ref AnimationCurve curve, CurveKey[] keys)
    {
        var into = builder.Allocate(ref curve.keyFrames, keys.Length);
        for (var k = 0; k < into.Length; k++)
            into[k] = new() { v = keys[k].Value, inTan = keys[k].InTangent, outTan = keys[k].OutTangent, time = keys[k].Time };
    }

    /// <summary>
    /// A bone's curve that stands still is cut down to its first key. Equal values are not enough:
    /// keys 2 and 2 with a slope of 1 swing out in between and are kept. Slopes that are not finite
    /// mark steps, which hold their value, so they do not count as movement. On no keys this is
    /// false, and cutting to the first key then throws.
    /// </summary>
    static bool Moves(CurveKey[] keys) => keys.Any(key => key.Value != keys[0].Value || key.OutTangent != 0 && float.IsFinite(key.OutTangent) || key.InTangent != 0 && float.IsFinite(key.InTangent));

    /// <summary>
    /// Clip sorts out the named numbers first, so they do not end up as scale.
    /// </summary>
    static BindingType BindingOf(int part) => part switch { 0 => BindingType.Translation, 1 => BindingType.Quaternion, _ => BindingType.Scale };
}
