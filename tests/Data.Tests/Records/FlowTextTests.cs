/*
 * Checks how flows and packed records are read and written, through the serializer for flows and
 * through ZDensepack. Game files come from a dictionary that each test puts into GameFiles.Source,
 * and it also counts the texts that are loaded but not yet released. The tests cover the plain way
 * as well as missing, empty and broken input, where some calls give null or false and others
 * throw.
 */
using System.Text;
using EPSerialize;
using MemoryPack;
using Orvex.AOT.ZDensepack;
using Orvex.Utility;
using VeltEngine;
using Weftwright.Logic;

namespace Data.Tests.Records;

[Collection(nameof(TableFiles))]
public class FlowTextTests
{
    sealed class Files : Dictionary<string, byte[]>, IGameFiles
    {
        /// <summary>
        /// Goes up with each text handed out and down with each one released, so 0 at the end means
        /// that none was kept.
        /// </summary>
        public int Loaded;

        public Stream? ReadStream(string fileName) => TryGetValue(fileName, out var bytes) ? new MemoryStream(bytes) : null;

        /// <summary>
        /// The task is already complete when it is returned, so the tests can take its result
        /// without waiting. A missing address gives null and isn't counted.
        /// </summary>
        public VeltTask<LoadedText?> LoadTextAsync(string address, uint token, bool allowFail)
        {
            if (!TryGetValue(address, out var bytes))
                return VeltTask<LoadedText?>.FromResult(null);
            Loaded++;
            return VeltTask<LoadedText?>.FromResult(new(bytes));
        }

        public void ReleaseText(LoadedText text) => Loaded--;
    }

    /// <summary>
    /// The second node refers to the transition that the first one defines under id 1, so both must
    /// end up with the same object.
    /// </summary>
    const string Text = """
        { "flowRes": { "nodes": [
            { "$type": "Weftwright.Logic.EPFlowNodeStart", "res": { "endTrans": { "$id": "1", "name": "on", "nextNode": { "$type": "Weftwright.Logic.EPFlowNodeEnd" } } } },
            { "$type": "Weftwright.Logic.EPFlowNodeStart", "res": { "endTrans": { "$ref": "1" } } } ] } }
        """;

    static readonly ISerializeInterface texts = EPSerializerMgr.Instance.GetPlenaform();

    [Fact]
    public void Flows_are_read_from_text_and_from_bytes_by_their_address()
    {
        // The text lies under "flow/bin", so "bin" in an address must not be enough for it to be
        // read as bytes.
        var files = new Files { ["binary/x"] = MemoryPackSerializer.Serialize<IEPFlow>(new QJXEPFlow { preLoadAnimNames = ["a"] }), ["flow/bin"] = Encoding.UTF8.GetBytes(Text), ["empty"] = [], ["bad"] = [(byte)'{'] };
        GameFiles.Source = files;
        EPFlow? Read(string address) => texts.DeserializeByPathAsync(address, 1, false).GetAwaiter().GetResult();

        Assert.Equal(["a"], Assert.IsType<QJXEPFlow>(Read("binary/x")).preLoadAnimNames!);
        var nodes = Read("flow/bin")!.flowRes!.nodes!.Cast<EPFlowNodeStart>().ToArray();
        Assert.IsType<EPFlowNodeEnd>(nodes[0].res!.endTrans!.nextNode);
        Assert.Same(nodes[0].res!.endTrans, nodes[1].res!.endTrans);
        // An empty file and a missing one both give null, while text that breaks off throws.
        Assert.Null(Read("empty"));
        Assert.Null(Read("missing"));
        Assert.ThrowsAny<Newtonsoft.Json.JsonException>(() => Read("bad"));
        // This includes the text whose reading threw: it has to be released as well.
        Assert.Equal(0, files.Loaded);
    }

    /// <summary>
    /// A type name in the text must not lead to just any class: a system class, a class beside the
    /// flows and even an array of flow nodes are refused with an exception.
    /// </summary>
    [Theory]
    [InlineData("System.IO.FileInfo, System.Runtime")]
    [InlineData("EPSerialize.EPSerializerMgr")]
    [InlineData("Weftwright.Logic.EPFlowNode[]")]
    public void Text_makes_only_objects_of_flow_classes(string type)
    {
        IEPFlowNode? node = null;
        Assert.ThrowsAny<Newtonsoft.Json.JsonException>(() => texts.Deserialize($$"""{ "$type": "{{type}}" }""", ref node, false));
    }

    [Fact]
    public void Objects_are_written_with_the_class_that_their_declared_type_hides()
    {
        // Declared as the interface, the node can be read back only because its class is written
        // along.
        Assert.True(texts.Serialize<IEPFlowNode>(new EPFlowNodeStart { nodeRes = new() { position = new(3, 4) }, res = new() }, out var json, false));
        Assert.Contains("\"$type\": \"Weftwright.Logic.EPFlowNodeStart\"", json);
        IEPFlowNode? read = null;
        Assert.True(texts.Deserialize(json!, ref read, false));
        Assert.NotNull(Assert.IsType<EPFlowNodeStart>(read).res);
        Assert.Equal(new(3, 4), ((EPFlowNodeStart)read!).nodeRes!.position);
        // The text "null" counts as a failure, as does writing null, which also leaves no text
        // behind.
        Assert.False(texts.Deserialize("null", ref read, false));
        Assert.False(texts.Serialize<EPFlow>(null, out json, false));
        Assert.Null(json);
    }

    [Fact]
    public void Packed_records_are_read_from_game_files_local_files_and_assets()
    {
        var folder = Directory.CreateTempSubdirectory();
        // The folder "new" doesn't exist yet, so saving has to create it.
        var path = Path.Combine(folder.FullName, "new", "file");
        var transition = new EPFlowTransition { name = "a" };
        var bytes = ZDensepack.SerializeAndSave(transition, path, CompressType.Brotli);
        Assert.Equal(bytes, File.ReadAllBytes(path));
        GameFiles.Source = new Files { ["packed"] = bytes, ["plain"] = ZDensepack.Serialize(transition), ["broken"] = [4] };

        Assert.Equal("a", ZDensepack.DeserializeLocal<EPFlowTransition>(path, CompressType.Brotli)!.name);
        Assert.Equal("a", ZDensepack.Deserialize<EPFlowTransition>("packed", CompressType.Brotli)!.name);
        Assert.Equal("a", ZDensepack.DeserializeAsync<EPFlowTransition>("plain", 1).GetAwaiter().GetResult()!.name);
        Assert.Null(ZDensepack.Deserialize<EPFlowTransition>("missing"));
        Assert.ThrowsAny<Exception>(() => ZDensepack.Deserialize<EPFlowTransition>("broken"));
        // A directory now has the name of the file plus ".new", which makes the save fail. The
        // file saved before must keep its bytes.
        Directory.CreateDirectory(path + ".new");   // nothing can be written
        Assert.ThrowsAny<Exception>(() => ZDensepack.SerializeAndSave(transition, path));
        Assert.Equal(bytes, File.ReadAllBytes(path));
        File.WriteAllBytes(path, [4]);
        // The same single byte that throws when read as a game file gives null when read as a
        // local file.
        Assert.Null(ZDensepack.DeserializeLocal<EPFlowTransition>(path));
        folder.Delete(true);
    }
}
