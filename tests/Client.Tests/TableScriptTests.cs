/*
 * Checks what Lua scripts get from the scene table, including rows and columns that do not exist,
 * in the running game's main Lua state.
 */
using Orvex;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class TableScriptTests(RunningGame game)
{
    [Theory]
    [InlineData("scenes:GetRow(101).Id", "101")]
    [InlineData("scenes:GetRow(101) == scenes:GetRow(101)", "true")]
    [InlineData("scenes:GetRow(-5)", "nil")]
    [InlineData("scenes:GetRow(101).NoSuchColumn", "nil")]
    [InlineData("scenes:GetDatas()[101].Id", "101")]
    public void Scripts_read_configuration_tables(string expression, string expected)
    {
        Assert.Equal(VeltEngine.VeltTaskStatus.Succeeded, game.Start);
        var state = LuaClient.GetMainState();
        // The expression is pasted into a Lua function that returns it through tostring, so
        // numbers, booleans and nil can all be compared as text.
        state.Run($"local scenes = require('utility.table_manager').SceneTableMgr function eval() return tostring({expression}) end", "@test");
        using var eval = state.GetFunction("eval")!;
        Assert.Equal(expected, eval.Invoke<string>());
    }
}
