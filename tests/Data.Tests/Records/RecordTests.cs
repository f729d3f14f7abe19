/*
 * Checks how the game's records are stored and read with MemoryPack. Two tests fill each concrete
 * record and each union entry with random content and pass them to Check, which compares the bytes
 * with those of RecordLayout and reads them back. The others use bytes written or damaged by hand,
 * or small object graphs, to pin down broken text lengths, missing and unknown members, shared
 * transitions, shared texts and the filling of shared parts.
 */
using System.Buffers.Binary;
using System.Text;
using Cutscene;
using MemoryPack;
using Orvex.ZGame;
using Orvex.ZUi;
using Weftwright.Logic;

namespace Data.Tests.Records;

public class RecordTests
{
    /// <summary>
    /// Abstract types and interfaces stay in the list because the union attributes stand on them;
    /// tests that create objects filter them out. Open generic types are left out, as they cannot
    /// be created.
    /// </summary>
    static readonly Type[] types =
    [
        .. typeof(ShowDataBase).Assembly.GetTypes().Concat(typeof(ZMotweenProviderConfig).Assembly.GetTypes())
            .Concat(typeof(EPFlow).Assembly.GetTypes().Where(t => t.Namespace?.StartsWith("Weftwright", StringComparison.Ordinal) == true))
            .Where(t => t.IsDefined(typeof(MemoryPackableAttribute), false) && !t.IsGenericType),
    ];

    [Fact]
    public void Every_record_is_stored_as_its_schema_says()
    {
        // Without this, a search that found no types would let the loop below pass without
        // checking anything.
        Assert.True(types.Length > 500);
        var random = new RandomRecord(1);
        foreach (var type in types.Where(t => !t.IsAbstract))
            Check(random.Fill(Activator.CreateInstance(type)!), type);
    }

    [Fact]
    public void Every_entry_of_a_union_is_stored_under_its_number()
    {
        var random = new RandomRecord(2);
        // The entry is stored as the union's type and not as its own, since only then is its tag
        // written.
        foreach (var union in types)
            foreach (MemoryPackUnionAttribute entry in union.GetCustomAttributes(typeof(MemoryPackUnionAttribute), false))
                Check(random.Fill(Activator.CreateInstance(entry.Type)!), union);
    }

    /// <summary>
    /// Checks the layout first, then that the runtime type survives reading, and last that the
    /// record read gives the same bytes again, which stands in for comparing all members.
    /// </summary>
    static void Check(object record, Type type)
    {
        var expected = RecordLayout.Write(record, type.Name);
        var bytes = MemoryPackSerializer.Serialize(type, record);
        Assert.True(expected.AsSpan().SequenceEqual(bytes), $"{type} is stored in another way");
        var read = MemoryPackSerializer.Deserialize(type, bytes);
        Assert.Equal(record.GetType(), read!.GetType());
        Assert.True(bytes.AsSpan().SequenceEqual(MemoryPackSerializer.Serialize(type, read)), $"{type} is not read as it was stored");
    }

    /// <summary>There is no memory where it claims to go on, so the whole program would end.</summary>
    [Fact]
    public void A_text_ends_within_its_file()
    {
        const string text = "never ends";
        VeltEngine.WholeTextFormatter.Use();
        var members = types.Where(type => !type.IsAbstract).SelectMany(type => type.GetFields().Where(field => field.FieldType == typeof(string) && !field.IsInitOnly && !field.IsStatic && !field.IsDefined(typeof(MemoryPackIgnoreAttribute), false)));
        // An inherited field turns up in each derived type, so it is tested once per declaring
        // type and name. The record is made from ReflectedType, the concrete type it was found on,
        // because the declaring type may be abstract.
        foreach (var member in members.DistinctBy(field => (field.DeclaringType, field.Name)))
        {
            var record = Activator.CreateInstance(member.ReflectedType!)!;
            member.SetValue(record, text);
            Spoil(member.ReflectedType!, record);
        }
        Spoil(typeof(List<string>), new List<string> { text });
        Spoil(typeof(Dictionary<string, int>), new Dictionary<string, int> { [text] = 1 });

        // Two ints stand before a text: the complement of its byte count and its character count,
        // here -11 and 10. They become int.MinValue, which claims int.MaxValue bytes, and -1, so
        // reading has to notice that the text would run past the data.
        static void Spoil(Type type, object record)
        {
            var bytes = MemoryPackSerializer.Serialize(type, record);
            var sizes = bytes.AsSpan(bytes.AsSpan().IndexOf(Encoding.UTF8.GetBytes(text)) - 2 * sizeof(int));
            BinaryPrimitives.WriteInt32LittleEndian(sizes, int.MinValue);
            BinaryPrimitives.WriteInt32LittleEndian(sizes[sizeof(int)..], -1);
            Assert.Throws<MemoryPackSerializationException>(() => MemoryPackSerializer.Deserialize(type, bytes));
        }
    }

    [Fact]
    public void Members_that_an_older_file_lacks_are_empty_and_newer_ones_an_error()
    {
        // The count 1 is followed by a ClipName of length 0. Curve is missing and stays null,
        // although a new record has one.
        var clip = MemoryPackSerializer.Deserialize<ActorFaceClipData>([1, 0, 0, 0, 0])!;
        Assert.Equal("", clip.ClipName);
        Assert.Null(clip.Curve);
        Assert.NotNull(new ActorFaceClipData().Curve);
        Assert.Throws<MemoryPackSerializationException>(() => MemoryPackSerializer.Deserialize<ActorFaceClipData>([5, 0, 0, 0, 0, 0, 0, 0, 0, 0, 255, 0]));
    }

    [Fact]
    public void Transitions_are_shared_inside_a_file_and_may_come_from_other_versions()
    {
        // The graph is a cycle: the node holds a transition whose next node is the same node.
        // Storing it ends only because the transition is written as a reference the second time.
        var start = new EPFlowNodeStart { res = new() { endTrans = new() { name = "on" } } };
        start.res.endTrans.nextNode = start;
        // The node is stored again inside its transition, which by then is known.
        var read = (EPFlowNodeStart)MemoryPackSerializer.Deserialize<IEPFlowNode>(MemoryPackSerializer.Serialize<IEPFlowNode>(start))!;
        Assert.Same(read.res!.endTrans, ((EPFlowNodeStart)read.res.endTrans!.nextNode!).res!.endTrans);

        // One member: the name. Then four, of which the last is unknown here.
        var old = MemoryPackSerializer.Deserialize<EPFlowTransition>([1, 4, 0, 0, 0, 0, 0])!;
        Assert.True(old.enable);
        // Four lengths, 4, 1, 1 and 2, come before the number 0. The one-byte 0 after the empty
        // name makes enable false, and the last length lets the reader step over 7, 7.
        var young = MemoryPackSerializer.Deserialize<EPFlowTransition>([4, 4, 1, 1, 2, 0, 0, 0, 0, 0, 0, 255, 7, 7])!;
        Assert.False(young.enable);
    }

    [Fact]
    public void Equal_texts_of_show_data_are_one_object()
    {
        // Joining "run" and 1 at run time makes a new string each time, so the texts are separate
        // objects before they are stored. The later checks show that sharing also reaches across
        // calls, record types and dictionary keys.
        var read = MemoryPackSerializer.Deserialize<ActionData[]>(MemoryPackSerializer.Serialize(new ActionData[] { new() { motion = "run" + 1 }, new() { motion = "run" + 1 } }))!;
        Assert.Same(read[0].motion, read[1].motion);
        var weapon = MemoryPackSerializer.Deserialize<WeaponControlDataShare>(MemoryPackSerializer.Serialize(new WeaponControlDataShare { WeaponMountL = ["run" + 1] }))!;
        Assert.Same(read[0].motion, weapon.WeaponMountL![0]);
        var all = MemoryPackSerializer.Deserialize<ZShowDataSourceTotal>(MemoryPackSerializer.Serialize(new ZShowDataSourceTotal { ClipDict = new() { ["run" + 1] = new() } }))!;
        Assert.Same(read[0].motion, Assert.Single(all.ClipDict!).Key);
    }

    [Fact]
    public void Show_records_share_the_parts_that_they_name()
    {
        // Ids are positions counted from 0 in the lists of Share: BaseShareId 1 names the second
        // entry, and an id that is not set names the first.
        var total = new ZShowDataSourceTotal { Share = new() { BaseShare = [new(), new()], effects = [new()], MultiEffects = [new(), new()], actions = [new()] } };
        var (first, second) = (new ActionData { BaseShareId = 1 }, new MultiEffectData { BaseShareId = 1, Share2Id = 1 });
        total.SkillDict.Add(1, new() { actions = [first], MultiEffects = [second] });
        total.BaseStateDict.Add("run", new() { [3] = new() { actions = [first] } });
        total.FillShareData();
        Assert.Same(total.Share.BaseShare![1], first.BaseShare);
        Assert.Same(first.BaseShare, second.BaseShare);
        Assert.Same(total.Share.effects![0], second.Share);
        Assert.Same(total.Share.MultiEffects![1], second.Share2);
        Assert.Equal([EShowDataAssetType.EAction, EShowDataAssetType.EMultiEffect], total.SkillDict[1].ListsByKind().Select(l => l.Kind));
        // The shared actions have one entry, so position 1 lies outside and filling must throw.
        first.ShareId = 1;
        Assert.Throws<IndexOutOfRangeException>(total.FillShareData);
    }
}
