/*
 * Turns the JSON of one template into the bytes of an AnimatorStatesBlob. Build gathers pairs of
 * state hash and entry, from Read for the layers of a body and from ReadFace for a head, sorts
 * them and has Fill write each into its slot. A field that the template lacks adds no states, so
 * one method serves both kinds of template. Lengths and looping come from the caller through
 * clipOf, since entries only name their clips.
 */
using System.Text.Json;
using Orvex.ZAnim;
using VeltEngine;
using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Writes templates as bodies of the crowd have them. The content build calls it.</summary>
public static class CrowdStates
{
    /// <param name="template">a <see cref="ZAnimTemplate"/> or a <see cref="ZAnimHeadTemplate"/> as content has it</param>
    /// <param name="clipOf">how long a clip is, and whether it repeats</param>
    public static byte[] Build(string name, JsonElement template, Func<string, (float Length, bool IsLooping)> clipOf)
    {
        (uint Hash, JsonElement Entry)[] states =
        [
            .. Read<EAnimBase>(template, "BaseDict", (state, index) => state.ToStateHash(index)),
            .. Read<EAnimUpper>(template, "UpperDict", (state, index) => state.ToStateHash(index)),
            .. Read<EAnimAddi>(template, "AdditiveDict", (state, index) => state.ToStateHash(index)),
            .. ReadFace(template),
        ];
        // Slots follow ascending hash, whatever layer an entry came from. The sort is not stable,
        // so two entries with equal hashes would land in no fixed order.
        Array.Sort(states, (a, b) => a.Hash.CompareTo(b.Hash));
        using var builder = new BlobBuilder();
        ref var root = ref builder.Root<AnimatorStatesBlob>();
        root.hash = FixedStringExtensions.CalculateHash128(name);
        var blobs = builder.Allocate(ref root.states, states.Length);
        for (var i = 0; i < blobs.Length; i++)
        {
            blobs[i].hash = states[i].Hash;
            Fill(builder, ref blobs[i], states[i].Entry, clipOf);
        }
        using var made = builder.Build<AnimatorStatesBlob>();
        return BlobFile.Write(made, ECSModelResourceManager.FileVersion);
    }

    /// <summary>
    /// The index is taken before entries that are no objects drop out, so gaps keep their numbers:
    /// of [a, null, b], a is hashed with 0 and b with 2. A state name that the enum does not know
    /// throws once an entry under it is reached.
    /// </summary>
    static IEnumerable<(uint, JsonElement)> Read<T>(JsonElement template, string field, Func<T, uint, uint> hashOf) where T : struct, Enum =>
        !template.TryGetProperty(field, out var states) ? []
        : from state in states.EnumerateObject()
          from entry in state.Value.EnumerateArray().Select((value, index) => (Value: value, Index: index))
          where entry.Value.ValueKind == JsonValueKind.Object
          select (hashOf(Enum.TryParse<T>(state.Name, out var known) ? known : throw new FormatException($"{state.Name} is no {typeof(T).Name}"), (uint)entry.Index), entry.Value);

    static IEnumerable<(uint, JsonElement)> ReadFace(JsonElement template)
    {
        if (template.TryGetProperty("BaseTransition", out var face))
            yield return (ECSAnimHeadController.BASE_STATE_HASH, face);
        if (template.TryGetProperty("BrowBaseTransition", out var brows))
            yield return (ECSAnimHeadController.BASE_BROW_STATE_HASH, brows);
        // A slider's hash comes from its place in the array, so empty places are skipped without
        // moving those after them.
        foreach (var (field, hashOf) in new (string, Func<int, uint>)[] { ("AdjTransitions", ECSAnimHeadController.GetAdjStateHash), ("DfmTransitions", ECSAnimHeadController.GetDfmStateHash) })
            if (template.TryGetProperty(field, out var sliders))
                for (var i = 0; i < sliders.GetArrayLength(); i++)
                    if (sliders[i].ValueKind == JsonValueKind.Object)
                        yield return (hashOf(i), sliders[i]);
    }

    /// <summary>
    /// GroundSpeed is read from the entry itself, the rest from its first field that is an object,
    /// or from the entry where it has none. Without a value of their own, Speed becomes 1 and
    /// FadeDuration -1.
    /// </summary>
    static void Fill(BlobBuilder builder, ref StateBlob state, JsonElement entry, Func<string, (float Length, bool IsLooping)> clipOf)
    {
        state.groundSpeed = Number(entry, "GroundSpeed", 0);
        // Entries of bodies name the way in which they play.
        var way = entry.EnumerateObject().FirstOrDefault(field => field.Value.ValueKind == JsonValueKind.Object).Value is { ValueKind: JsonValueKind.Object } named ? named : entry;
        (state.speed, state.fadeDuration) = (Number(way, "Speed", 1), Number(way, "FadeDuration", -1));
        // Without a "Clip" field, clip stays undefined, which sends a mix past the early return
        // below. A mix is as long as its longest clip but loops as its first one does.
        string[] clips = way.TryGetProperty("Clip", out var clip) ? [clip.GetString()!] : [.. way.GetProperty("Animations").EnumerateArray().Select(each => each.GetString()!)];
        (state.length, state.isLooping) = (clips.Max(each => clipOf(each).Length), clipOf(clips[0]).IsLooping);
        if (clip.ValueKind == JsonValueKind.String)
        {
            (state.motion.type, state.motion.clipName) = (AnimationStateType.AnimationClip, (FixedString128)clips[0]);
            return;
        }
        // The first threshold decides for all: a number means a mix along one line, a pair a mix
        // on a plane.
        var thresholds = way.GetProperty("Thresholds").EnumerateArray().ToArray();
        state.motion.type = thresholds[0].ValueKind == JsonValueKind.Number ? AnimationStateType.BlendTree1D
            : way.TryGetProperty("Kind", out var kind) && kind.GetString() == "Directional" ? AnimationStateType.BlendTree2DFreeformDirectional : AnimationStateType.BlendTree2DFreeformCartesian;
        var children = builder.Allocate(ref state.motion.childMotions, clips.Length);
        // Thresholds pair with clips by index, so there must be at least as many. Along a line,
        // thresholds 0 and 1.5 become the positions (0, 0) and (1.5, 0).
        for (var i = 0; i < clips.Length; i++)
            children[i] = new() { clipName = (FixedString128)clips[i], position2D = thresholds[i].ValueKind == JsonValueKind.Number ? new(thresholds[i].GetSingle(), 0) : new(thresholds[i][0].GetSingle(), thresholds[i][1].GetSingle()) };
    }

    static float Number(JsonElement json, string field, float usual) => json.TryGetProperty(field, out var value) ? value.GetSingle() : usual;
}
