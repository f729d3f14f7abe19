/*
 * Runs a table of small operations, each with its expected result: merging messages, copying
 * records, capturing and saving tweens, and a few lookups. The rows hold delegates, so the work is
 * done inside the test, after the constructor has started the engine. Copies and saved files are
 * judged by their serialized bytes, with records filled by RandomRecord. For copies, PartsOf also
 * looks for objects that both sides share.
 */
using System.Collections;
using System.Reflection;
using Cutscene;
using Orvex;
using Orvex.AOT.ZDensepack;
using Orvex.ZEffect;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using Zproto;

namespace Data.Tests.Records;

[Collection(nameof(TableFiles))]   // there is one engine in the process
public sealed class OperationTests : IDisposable
{
    /// <summary>
    /// The test framework makes a new instance for each row, so each one gets a freshly started
    /// engine.
    /// </summary>
    public OperationTests() => EngineHost.Start(new HostOptions { Headless = true });

    public void Dispose() => EngineHost.Stop();

    /// <summary>
    /// Messages are given and expected as hex. In the first row 0807 takes the place of 0805, 1004
    /// is added, and 1D0000003F, which the other message lacks, stays.
    /// </summary>
    public static TheoryData<string, Func<object?>, object?> Results => new()
    {
        { "a message takes what is set in another", () => Merged<ActionInfo>("08051D0000003F", "08071004"), "080710041D0000003F" },
        { "and more of what lies within", () => Merged<Item>("52023803", "52024005"), "520438034005" },
        { "and goes on with its lists", () => Merged<Zproto.EventData>("12020102", "120103"), "1203010203" },
        { "none becomes a copy", () => Merged<ActionInfo>(null, "0807"), "0807" },
        { "none changes nothing", () => Merged<ActionInfo>("0807", null), "0807" },
        { "a value takes what is read, but all of another", MergedValue, (new HateInfo { Uuid = 5, HateVal = 7 }, new HateInfo { HateVal = 7 }) },

        { "face", IsCopied<ActorFaceData>, true },
        { "state of a face", IsCopied<ActorFaceStateData>, true },
        { "special state", IsCopied<ActorFaceSpecialStateData>, true },
        { "clip of a state", IsCopied<ActorFaceClipData>, true },
        { "offset", IsCopied<ActorFaceVector2Data>, true },
        { "decal", IsCopied<ActorFaceTextureData>, true },
        { "clip of a sequence", IsCopied<ActorFaceSequenceClip>, true },
        { "track of a sequence", IsCopied<ActorFaceSequenceTrack>, true },
        { "blinking stays with its face", () => new ActorFaceData { HasEyeAuto = true }.CloneData().HasEyeAuto, false },

        { "key of a tween", () => IsCopied<MotweenProviderConfigCurveKeyframe>((from, to) => { to.Copy(from); return to; }), true },
        { "curve of a tween", () => IsCopied<MotweenProviderConfigCurve>((from, to) => { from.Keyframes ??= []; to.Copy(from); return to; }), true },
        { "place of a part", () => IsCopied<MotweenProviderRectData>((from, to) => { to.Copy(from); return to; }), true },
        { "what a property does", IsCaptured, true },
        { "tweens in a file", IsSaved, true },

        { "path of an object", FullPath, "root/leaf" },
        { "weapon", () => WeaponBattleResProcess.GetWeaponProcess(WeaponType.FZ)?.GetType(), typeof(WeaponFZProcess) },
        { "unknown weapon", () => LoggedErrors.During(() => Assert.Null(WeaponBattleResProcess.GetWeaponProcess((WeaponType)1000))).Single(), "[GetWeaponProcess] not find WeaponType 1000" },
    };

    /// <summary>
    /// The name is compared along with the result so that a failure tells which row it was. The
    /// rows are listed only when the tests run, as delegates can't be stored for discovery.
    /// </summary>
    [Theory, MemberData(nameof(Results), DisableDiscoveryEnumeration = true)]
    public void Operations_give_what_they_promise(string operation, Func<object?> result, object? expected) => Assert.Equal((operation, expected), (operation, result()));

    /// <summary>
    /// Merges the other message in two ways, from an object and from its bytes, and both must come
    /// to the same. A null stands for no message at all.
    /// </summary>
    static string Merged<T>(string? into, string? other) where T : class, IMessage<T>
    {
        var processor = FieldCodec.ForMessage<T>(0).Processor;
        // Parsed twice, so that the two merges don't work on one object.
        T merged = Parse(into)!, read = Parse(into)!;
        var from = Parse(other);
        // The result tells whether there was anything to merge.
        Assert.Equal(from != null, processor.MergeField(ref merged, from!));
        if (other != null)
        {
            // A length goes before the message: "08071004" has 8 digits, so 4. One byte is enough
            // for it below 128.
            byte[] bytes = [(byte)(other.Length / 2), .. Convert.FromHexString(other)];
            var input = new ParseContext(bytes);
            processor.MergeFrom(ref input, ref read);
        }
        from?.Recycle();   // what was copied doesn't go with it
        Assert.Equal(read.ToByteArray(), merged.ToByteArray());
        return Convert.ToHexString(merged.ToByteArray());

        static T? Parse(string? hex) => hex == null ? null : T.Parser.ParseFrom(Convert.FromHexString(hex));
    }

    /// <summary>
    /// Reading bytes changes only the fields they hold, so Uuid stays 5. Merging a value replaces
    /// the whole, so Uuid falls back to 0.
    /// </summary>
    static object? MergedValue()
    {
        var processor = FieldCodec.ForMessage(0, HateInfoProcessor.Default).Processor;
        HateInfo read = new() { Uuid = 5 }, merged = read;
        var input = new ParseContext([2, 16, 7]);
        processor.MergeFrom(ref input, ref read);
        processor.MergeField(ref merged, new() { HateVal = 7 });
        return (read, merged);
    }

    /// <summary>
    /// Both ways of copying have to pass, the new clone and the copy over a record that is already
    /// filled.
    /// </summary>
    static object? IsCopied<T>() where T : class, IFaceRecord<T>, new() =>
        IsCopied<T>((from, _) => from.CloneData()) && IsCopied<T>((from, to) => { to.CopyFrom(from); return to; });

    /// <param name="copy">Gets a record, and another one to write it over.</param>
    static bool IsCopied<T>(Func<T, T, T> copy) where T : class, new()
    {
        // The seed is fixed, so a failure comes back with the same records.
        var random = new RandomRecord(5);
        for (var round = 0; round < 50; round++)
        {
            // The target is filled with other data, so anything the copy forgets to overwrite or
            // clear shows up in the bytes.
            T from = Make(), made = copy(from, Make());
            // Equal bytes aren't enough: an object that both records hold would let a change in
            // one reach the other.
            if (!ZDensepack.Serialize(from).AsSpan().SequenceEqual(ZDensepack.Serialize(made)) || PartsOf(from).Intersect(PartsOf(made), ReferenceEqualityComparer.Instance).Any())
                return false;
        }
        return true;

        T Make()
        {
            var record = (T)random.Fill(new T());
            // A copy doesn't carry all of these, as the row about blinking shows for HasEyeAuto.
            // Left at random values they would make the bytes differ.
            foreach (var face in PartsOf(record).OfType<ActorFaceData>())
                (face.EyeDefaultIndex, face.MouthDefaultIndex, face.HasEyeAuto, face.HasMouthAuto) = (0, 0, false, false);
            return record;
        }
    }

    /// <summary>All objects in it, and itself.</summary>
    static IEnumerable<object> PartsOf(object? whole)
    {
        // Strings and values are left out, since sharing them does no harm. The walk doesn't
        // remember where it has been, so a record must not contain itself.
        if (whole is null or string || whole.GetType().IsValueType)
            return [];
        // Private fields count too, and so do those behind properties.
        var parts = whole is IEnumerable list ? list.Cast<object?>()
            : whole.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Select(field => field.GetValue(whole));
        return parts.SelectMany(PartsOf).Prepend(whole).ToArray();
    }

    static object? IsCaptured()
    {
        var curve = new MotweenProviderConfigCurve
        {
            EaseType = EaseKind.CustomCurve, Keyframes = [new() { Value = 1, OutTangent = 2 }, new() { Time = 3, Value = 4, InTangent = 5 }],
            IngoreForm = true, IsAnchorPos = false, From = new(1, 2, 3, 4), To = new(5, 6, 7, 8),
        };
        // Only the places and the two flags are passed on directly. The easing, the keyframes and
        // the rest must come back out of the tween's data.
        var captured = new MotweenProviderConfigCurve(new ZTweenColorData(curve), curve.IsAnchorPos, curve.IsLocal, curve.From, curve.To);
        return ZDensepack.Serialize(curve).AsSpan().SequenceEqual(ZDensepack.Serialize(captured));
    }

    static object? FullPath()
    {
        var leaf = new Scenode("leaf");
        leaf.Transform.SetParent(new Scenode("root").Transform, false);
        return EffectBinder_Runtime.GetFullPath(leaf);
    }

    /// <summary>
    /// Writes a random configuration under the assembler's name and reads it back from the save
    /// path.
    /// </summary>
    static object? IsSaved()
    {
        var config = new ZMotweenProviderConfig { list = [(MotweenProviderConfigData)new RandomRecord(6).Fill(new MotweenProviderConfigData())] };
        var assembler = new Scenode("view").AddComponent<ZMotweenProviderAssembler>();
        assembler.Name = nameof(OperationTests);
        assembler.SaveMotweenBytesByEditorWindow(config);
        var file = ZMotweenProviderAssembler.SavePath + nameof(OperationTests) + ".bytes";
        var read = ZDensepack.DeserializeLocal<ZMotweenProviderConfig>(file);
        // Deleted before the comparison, so the file is gone even when the result is false.
        File.Delete(file);
        return ZDensepack.Serialize(config).AsSpan().SequenceEqual(ZDensepack.Serialize(read));
    }
}
