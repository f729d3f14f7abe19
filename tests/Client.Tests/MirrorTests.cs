/*
 * Checks that the scripts' copy of a message, changed step by step, stays equal to the server's.
 * States yields a message in successive forms. The first is copied whole into the scripts; for
 * each later one ContainerDelta gives the change, and Merge has the scripts apply it to their
 * copy. After each step the full message is decoded anew and compared with that copy. The Lua
 * functions and the copy are globals of the main state, so the steps must run in this order.
 */
extern alias server;

using System.Runtime.InteropServices;
using Google.Protobuf;
using Orvex;
using server::VexorServer.Sync;
using server::Zproto;
using VeltEngine.Lua;

namespace Client.Tests;

/// <summary>The scripts' copy of a message that the server changes.</summary>
[Collection(nameof(RunningGame))]
public sealed class MirrorTests
{
    static readonly LuaState scripts = LuaClient.GetMainState();

    /// <summary>Each state follows from the one before, with one kind of change.</summary>
    static IEnumerable<CharSerialize> States()
    {
        // The same object is yielded each time and then changed, so whoever needs an earlier state
        // must clone it.
        var data = new CharSerialize { CharId = 5, CharBase = new() { Name = "Mia", PersonalState = { 1, 2 } } };
        yield return data;
        // The experience needs more than 32 bits.
        data.RoleLevel = new() { Level = 2, CurLevelExp = 1L << 40, ReceivedLevelList = { [1] = true } };
        yield return data;
        // A name whose UTF-8 form is longer than its count of characters: 5 bytes for 4.
        data.CharBase.Name = "Ümit";
        (data.CharBase.X, data.CharBase.IsMute) = (-1.5f, true);
        data.CharBase.PersonalState.RemoveAt(0);
        yield return data;
        data.ItemPackage = new() { Packages = { [1] = new() { Type = 1, MaxCapacity = 100 }, [2] = new() { Type = 2, Items = { [7] = new() { Count = 3 } } } } };
        yield return data;
        data.ItemPackage.Packages.Remove(1);
        // Set to zero but still there, unlike package 1, which is removed.
        data.ItemPackage.Packages[2].Items[7].Count = 0;
        data.ItemPackage.Packages[2].Items[8] = new() { Count = 1 };
        yield return data;
        // A value is sent whole: what the change does not name is zero.
        data.AntiInfo = new() { LastTime = 9 };
        data.Interaction = new() { ActionId = 1, InviteeId = 4 };
        yield return data;
        // InviteeId was 4 and is not named now, so it must go back to 0 in the copy.
        data.Interaction = new() { ActionId = 2 };
        yield return data;
    }

    [Fact]
    public void Changes_lead_to_what_the_server_has()
    {
        // The function same returns a text with the path of each difference, empty if there is
        // none. Its second loop finds keys that only the server's side has.
        scripts.Run("""
            mirror, pb, kind = require("data.mirror"), require("net.messages"), "Zproto.CharSerialize"
            function whole(bytes) return mirror.Copy(kind, pb.decode(kind, bytes)) end
            function same(a, b, path)
                if type(a) ~= "table" or type(b) ~= "table" then return a == b and "" or ("%s: %s, not %s "):format(path, a, b) end
                local result = ""
                for key in pairs(a) do result = result .. same(a[key], b[key], path .. "." .. key) end
                for key in pairs(b) do if a[key] == nil then result = result .. path .. "." .. key .. ": missing " end end
                return result
            end
            """, "@test");
        CharSerialize? before = null;
        foreach (var state in States())
        {
            if (before == null)
                Call<object>("function step(bytes) copy = whole(bytes) end", state.ToByteArray());
            else
                Merge(ContainerDelta.Between(before, state));
            // Without the clone, the next change would be worked out between an object and itself,
            // and be empty.
            before = state.Clone();
            Assert.Equal("", Call<string>("function step(bytes) return same(copy, whole(bytes), 'data') end", state.ToByteArray()));
        }
        // An unknown member in an object that claims to end before it.
        const int tag = unchecked((int)0xDEADBEEF);
        int[] damaged = [-2, tag, 0, tag, 12345, tag];
        Assert.Contains("longer than it says", Assert.Throws<LuaScriptException>(() => Merge(MemoryMarshal.AsBytes<int>(damaged).ToArray())).Message);
    }

    static unsafe void Merge(byte[] change)
    {
        scripts.Run("function merge(address, size) mirror.Merge(kind, copy, address, size) end", "@test");
        using var merge = scripts.GetFunction("merge")!;
        // The address holds only inside this block, so the scripts must have read the change when
        // the call returns.
        fixed (byte* start = change)
            merge.Call((nint)start, change.Length);
    }

    /// <summary>
    /// The text must define a global function named step, which takes the place of the one before.
    /// </summary>
    static T? Call<T>(string step, byte[] bytes)
    {
        scripts.Run(step, "@test");
        using var function = scripts.GetFunction("step")!;
        return function.Invoke<byte[], T>(bytes);
    }
}
