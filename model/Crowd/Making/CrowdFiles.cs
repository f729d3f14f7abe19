using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Writes what crowd bodies are made from. The content build calls it.</summary>
public static class CrowdFiles
{
    const float ShortestClip = 1f / 30;

    /// <param name="bones">the body itself first; parents by their places in the list</param>
    public static byte[] Rig(string name, (string Name, int Parent, LocalTransform Place)[] bones)
    {
        using var builder = new BlobBuilder();
        ref var rig = ref builder.Root<RigDefinitionBlob>();
        rig.hash = FixedStringExtensions.CalculateHash128(name);
        var hashes = new Hash128[bones.Length];
        for (var i = 1; i < bones.Length; i++)
        {
            hashes[i] = FixedStringExtensions.CalculateHash128(bones[i].Name);
            // Of several with one name the first can be asked for.
            for (var other = 1; other < i; other++)
                if (hashes[other] == hashes[i])
                    hashes[i] = FixedStringExtensions.CalculateHash128($"{bones[i].Name} {i}");
        }
        int[] order = [0, .. Enumerable.Range(1, bones.Length - 1).OrderBy(i => hashes[i])];
        var places = new int[bones.Length];
        for (var i = 0; i < order.Length; i++)
            places[order[i]] = i;
        var blobs = builder.Allocate(ref rig.bones, bones.Length);
        for (var i = 0; i < order.Length; i++)
        {
            var (_, parent, place) = bones[order[i]];
            blobs[i] = new() { hash = hashes[order[i]], parentBoneIndex = i == 0 ? -1 : places[parent], refPose = new(place.Position, place.Rotation, place.Scale), humanBodyPart = -1 };
        }
        for (var i = 0; i < order.Length; i++)
        {
            int[] children = [.. Enumerable.Range(1, order.Length - 1).Where(child => places[bones[order[child]].Parent] == i)];
            children.CopyTo(builder.Allocate(ref blobs[i].childIndex, children.Length));
        }
        using var made = builder.Build<RigDefinitionBlob>();
        return BlobFile.Write(made, ECSModelResourceManager.FileVersion);
    }

    /// <param name="masks">the bones of each layer, and after them those that clips may ask for; null or none for the whole body</param>
    public static byte[] Controller(int layers, string[]?[] masks)
    {
        using var builder = new BlobBuilder();
        ref var controller = ref builder.Root<ControllerBlob>();
        var blobs = builder.Allocate(ref controller.avatarMasks, masks.Length);
        for (var i = 0; i < masks.Length; i++)
            if (masks[i] is { } bones)
                bones.Select(FixedStringExtensions.CalculateHash128).ToArray().CopyTo(builder.Allocate(ref blobs[i].includedBoneHashes, bones.Length));
        var all = builder.Allocate(ref controller.layers, layers);
        for (var i = 0; i < layers; i++)
            all[i] = new() { avatarMaskIndex = masks[i] is { Length: > 0 } ? i : -1, blendingMode = i == 2 ? AnimationBlendingMode.Additive : AnimationBlendingMode.Override };
        using var made = builder.Build<ControllerBlob>();
        return BlobFile.Write(made, ECSModelResourceManager.FileVersion);
    }

    /// <param name="tracks">what a clip does to the position (0), the rotation (1) or the scale (2) of a bone, a curve for each number</param>
    public static byte[] Clip(string name, float length, bool isLooping, float referenceTime, (string Bone, int Part, CurveKey[][] Curves)[] tracks)
    {
        using var builder = new BlobBuilder();
        ref var clip = ref builder.Root<AnimationClipBlob>();
        (clip.hash, clip.length, clip.looped, clip.additiveReferencePoseTime) = (FixedStringExtensions.CalculateHash128(name), Math.Max(length, ShortestClip), isLooping, referenceTime);
        // What stands still belongs to the body, which may have a shape of its own.
        var bones = tracks.Where(track => BindingOf(track.Part) == BindingType.Quaternion || track.Curves.Any(Moves)).GroupBy(track => FixedStringExtensions.CalculateHash128(track.Bone)).ToArray();
        Hash128[] hashes = [.. bones.Select(bone => bone.Key)];
        if (hashes.Length > 0)
        {
            var table = PerfectHash.MakeTable(hashes);
            table.CopyTo(builder.Allocate(ref clip.bonesPerfectHashSeedTable, table.Length));
            var blobs = builder.Allocate(ref clip.bones, bones.Length);
            foreach (var bone in bones)
            {
                ref var blob = ref blobs[PerfectHash.QueryPerfectHashTable(table, bone.Key)];
                blob.hash = bone.Key;
                (BindingType Binding, int Channel, CurveKey[] Keys)[] curves = [.. bone.SelectMany(track => track.Curves.Select((keys, i) => (BindingOf(track.Part), i, Moves(keys) ? keys : keys[..1])))];
                var into = builder.Allocate(ref blob.animationCurves, curves.Length);
                for (var i = 0; i < curves.Length; i++)
                {
                    (into[i].bindingType, into[i].channelIndex) = (curves[i].Binding, (short)curves[i].Channel);
                    var keys = builder.Allocate(ref into[i].keyFrames, curves[i].Keys.Length);
                    for (var k = 0; k < keys.Length; k++)
                        keys[k] = new() { v = curves[i].Keys[k].Value, inTan = curves[i].Keys[k].InTangent, outTan = curves[i].Keys[k].OutTangent, time = curves[i].Keys[k].Time };
                }
            }
        }
        using var made = builder.Build<AnimationClipBlob>();
        return BlobFile.Write(made, ECSModelResourceManager.FileVersion);
    }

    static bool Moves(CurveKey[] keys) => keys.Any(key => key.Value != keys[0].Value || key.OutTangent != 0 && float.IsFinite(key.OutTangent) || key.InTangent != 0 && float.IsFinite(key.InTangent));

    static BindingType BindingOf(int part) => part switch { 0 => BindingType.Translation, 1 => BindingType.Quaternion, _ => BindingType.Scale };
}
