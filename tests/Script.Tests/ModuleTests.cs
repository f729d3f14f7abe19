/*
 * Tries the native-style modules from the scripts' side: JSON, struct packing, Protocol Buffers,
 * SQLite, MIME and sockets. The constructor offers each module to require and keeps the three used
 * most as globals. Tests then run script code and compare the text or bytes that come back, with
 * the C# Protocol Buffers library and a real socket listener as the other side.
 */
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Google.Protobuf.WellKnownTypes;
using VeltEngine.Lua;
using VeltEngine.Lua.Modules;

namespace Script.Tests;

/// <summary>The libraries that scripts get by "require".</summary>
public sealed class ModuleTests : ScriptHost
{
    public ModuleTests()
    {
        // Every opener must be in place before the first require, which the last line of the
        // constructor already makes.
        State.Preload("cjson", JsonModule.Open);
        State.Preload("cjson.safe", JsonModule.OpenSafe);
        State.Preload("struct", StructModule.Open);
        State.Preload("pb2", ProtobufModule.Open);
        State.Preload("pb2.unsafe", ProtobufModule.OpenUnsafe);
        State.Preload("lsqlite", SqliteModule.Open);
        State.Preload("mime.core", MimeModule.Open);
        State.Preload("socket.core", SocketModule.Open);
        Run("json, safe, pb = require 'cjson', require 'cjson.safe', require 'pb2'");
    }

    /// <summary>
    /// Where null is expected, any text will do, as the wording of the error is left open. The
    /// table with keys 3 and x becomes an object such as {"3":"c","x":1}; its 15 characters are
    /// counted because the order of keys is not fixed. 9007199254740993 is 2^53 + 1, which a double
    /// cannot hold. Encoding 'light' with ' w' covers two groups of three bytes and hands the
    /// seventh, "w", back.
    /// </summary>
    [Theory]
    [InlineData("""json.encode(json.decode('{"a":[1,2.5,null,true],"b":{"c":"ü\\n"}}').a)""", "[1,2.5,null,true]")]
    [InlineData("json.encode({ x = { 1, 2, nil, 4 } })", """{"x":[1,2,null,4]}""")]
    [InlineData("json.encode({ [3] = 'c', x = 1 }):len()", "15")]
    [InlineData("json.encode({})", "{}")]
    [InlineData("json.encode('Grüße \"€\"')", "\"Grüße \\\"€\\\"\"")]
    [InlineData("math.type(json.decode('9007199254740993'))", "integer")]
    [InlineData("tostring(json.decode('null') == json.null)", "true")]
    [InlineData("select(2, safe.decode('{'))", null)]
    [InlineData("tostring(safe.decode('[1] x'))", "nil")]
    [InlineData("require('struct').unpack('<i4', require('struct').pack('<i4', -7))", "-7")]
    [InlineData("require('mime.core').b64('light work.')", "bGlnaHQgd29yay4=")]
    [InlineData("select(2, require('mime.core').b64('light', ' w'))", "w")]
    [InlineData("(require('mime.core').unb64('bGln'))", "lig")]
    public void Texts_convert(string expression, string? expected)
    {
        // The parentheses cut the expression down to its first value, as many of these functions
        // return several.
        var result = Eval<string>("return (" + expression + ")");
        if (expected == null)
            Assert.NotNull(result);
        else
            Assert.Equal(expected, result);
    }

    /// <summary>
    /// Covers broken syntax, a table that contains itself, a function, a very sparse array,
    /// not-a-number, invalid UTF-8, deep nesting and an unknown message type. The self-reference
    /// and the nesting must end as catchable errors instead of exhausting the stack.
    /// </summary>
    [Theory]
    [InlineData("json.decode('{\"a\":}')")]
    [InlineData("local t = {} t.t = t json.encode(t)")]
    [InlineData("json.encode({ print })")]
    [InlineData("json.encode({ [1000] = 1 })")]
    [InlineData("json.encode(0/0)")]
    [InlineData("json.encode('\\255')")]
    [InlineData("json.decode(('['):rep(5000))")]
    [InlineData("pb.decode('no.Type', '')")]
    public void Bad_texts_and_values_are_script_errors(string code) => Assert.Throws<LuaScriptException>(() => Run(code));

    [Fact]
    public void Messages_become_tables_and_back()
    {
        var files = new FileDescriptorSet();
        // The types used below come from these two files: Struct from the second, SourceCodeInfo
        // and FieldDescriptorProto from the first.
        files.File.Add(DescriptorProto.Descriptor.File.ToProto());
        files.File.Add(Struct.Descriptor.File.ToProto());
        State.RegisterFunction("descriptors", s => { s.PushBytes(files.ToByteArray()); return 1; });
        Run("pb.load(descriptors())");

        var value = new Struct { Fields = { ["list"] = Value.ForList(Value.ForNumber(2.5), Value.ForString("ü"), Value.ForBool(true)) } };
        State.RegisterFunction("message", s => { s.PushBytes(value.ToByteArray()); return 1; });
        Run("data = pb.decode('google.protobuf.Struct', message())");
        Assert.Equal("2.5 ü true", Eval<string>("local l = data.fields.list.list_value.values return l[1].number_value .. ' ' .. l[2].string_value .. ' ' .. tostring(l[3].bool_value)"));
        // Encoding names the type with a leading dot and decoding without one, so both forms must
        // find it.
        Assert.Equal(value, Struct.Parser.ParseFrom(Eval<byte[]>("return pb.encode('.google.protobuf.Struct', data)")));

        // The path mixes a negative number and one that needs more than one byte, so both lengths
        // of varint survive the round trip.
        var location = new SourceCodeInfo.Types.Location { Path = { 1, -2, 300 }, LeadingComments = "x" };
        State.RegisterFunction("location", s => { s.PushBytes(location.ToByteArray()); return 1; });
        const string type = "'google.protobuf.SourceCodeInfo.Location'";
        Assert.Equal(location, SourceCodeInfo.Types.Location.Parser.ParseFrom(Eval<byte[]>($"return pb.encode({type}, pb.decode({type}, location()))")));
        // The lookup works both ways: the name TYPE_STRING gives 9, and the number 5 gives
        // TYPE_INT32.
        Assert.Equal("9TYPE_INT32", Eval<string>("local e = 'google.protobuf.FieldDescriptorProto.Type' return pb.enum(e, 'TYPE_STRING') .. pb.enum(e, 5)"));
        // Cutting the last byte removes the "x" of the comment, while its length still announces
        // one byte.
        Assert.Contains("ends too early", Assert.Throws<LuaScriptException>(() => Run($"pb.decode({type}, location():sub(1, -2))")).Message);
        Assert.Throws<LuaScriptException>(() => Run($"require('pb2.unsafe').decode({type}, nil, 5)"));
    }

    [Fact]
    public void Databases_keep_values()
    {
        var file = Path.GetTempFileName();
        // Parameters are bound from 1, though columns are read from 0 further down. Each insert is
        // reset so that it can be bound and run again. The database and the module stay global for
        // the later pieces of script.
        Run($"""
            lsqlite = require 'lsqlite'
            db = lsqlite.open('{file}')
            db:exec('create table t (a, b)')
            local insert = db:prepare('insert into t values (?, ?)')
            for i = 1, 2 do insert:bind(1, i) insert:bind(2, "it's") assert(insert:step() == lsqlite.DONE) insert:reset() end
            insert:finalize()
            """);
        Assert.Equal("a1it's a2it's ", Eval<string>("""
            local text, rows = "", db:prepare("select a, b from t order by a")
            while rows:step() == lsqlite.ROW do text = text .. rows:get_name(0) .. rows:get_value(0) .. rows:get_value(1) .. " " end
            rows:finalize()
            return text
            """));
        Assert.Contains("no such table", Assert.Throws<LuaScriptException>(() => Run("db:exec('select * from x')")).Message);
        // Closed before the delete, since some platforms refuse to delete an open file.
        Run("db:close()");
        File.Delete(file);
    }

    [Fact]
    public void Sockets_talk_to_a_debugger()
    {
        // Port 0 lets the system choose a free one, which is read back below.
        var listener = new System.Net.Sockets.TcpListener(System.Net.IPAddress.Loopback, 0);
        listener.Start();
        var server = Task.Run(() =>
        {
            using var client = listener.AcceptTcpClient();
            using var stream = client.GetStream();
            var bytes = new byte[4];
            // Waits for exactly the four bytes of "RUN" and its line feed before answering.
            stream.ReadExactly(bytes);
            stream.Write("200 OK\r\nabc"u8);
        });
        var port = ((System.Net.IPEndPoint)listener.LocalEndpoint).Port;
        // The line comes without its CR LF and the next read takes "ab". Only "c" is left for the
        // read of five, and the server has hung up, so it yields nil and "closed". The timeout
        // keeps a silent server from blocking the test.
        Assert.Equal("4 200 OK ab closed", Eval<string>($"""
            local s = require('socket.core').tcp()
            s:settimeout(5)
            assert(s:connect('127.0.0.1', {port}))
            local text = s:send('RUN\n') .. ' ' .. s:receive('*l') .. ' ' .. s:receive(2)
            local more, why = s:receive(5)
            s:close()
            return text .. ' ' .. why
            """));
        // Brings an exception of the server's task into the test.
        server.Wait();
        listener.Stop();
        // Nobody listens on the port any more, so connect returns nil instead of raising an error.
        Assert.Equal("nil", Eval<string>($"return type((require('socket.core').tcp():connect('127.0.0.1', {port})))"));
    }
}
