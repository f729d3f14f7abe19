/*
 * Checks that a row with a wrong value is left out of its table with one line on the error output,
 * while the other rows still load. The tests replace ContentFiles.Source with a function that
 * alters a table as it is read, and catch the output in a StringWriter. Source, the error output
 * and ContentTables.told are static, so the fields remember them before each test and Dispose puts
 * them back.
 */
extern alias server;

using System.Runtime.CompilerServices;
using System.Text;
using server::VexorServer;
using server::VexorServer.Quests;
using server::VexorServer.World;
using VexorServer;

namespace Play.Tests.Server;

/// <summary>A row that doesn't fit is told with its place, and the rest of its table counts.</summary>
public sealed class BrokenTableTests : IDisposable
{
    const string Zones = "LevelEntities/101/ZoneEntityTable", Monsters = "LevelEntities/101/MonsterEntityTable", Quests = "QuestTable";

    readonly Func<string, Stream?> source = ContentFiles.Source;
    readonly TextWriter console = Console.Error;
    /// <summary>
    /// A copy, not the live keys, so that Dispose can tell which lines the test has added.
    /// </summary>
    readonly string[] toldBefore = [.. ContentTables.told.Keys];

    public void Dispose()
    {
        ContentFiles.Source = source;
        Console.SetError(console);
        // Lines that were told before the test stay. The lines of this test go, so that no later
        // test finds them in told.
        foreach (var line in ContentTables.told.Keys.Except(toldBefore))
            ContentTables.told.TryRemove(line, out _);
    }

    /// <summary>
    /// The last argument is only the end of the message. For quests, the place within the flow
    /// stands before it and isn't compared.
    /// </summary>
    [Theory]
    [InlineData(Zones, """{ "UId": 99, "OptionData": "77" }""", "UId 99, OptionData: TransferTable has no row 77")]
    [InlineData(Zones, """{ "UId": 99, "OptionData": "1", "Position": "here" }""", "UId 99, Position: here is no array")]
    [InlineData(Monsters, """{ "UId": 99, "Id": 1.5 }""", "UId 99, Id: 1.5 is no whole number")]
    [InlineData(Monsters, """{ "UId": 40, "Id": 1 }""", "UId 40: is there twice")]
    [InlineData(Quests, """{ "QuestId": 99 }""", "QuestId 99, StepFlowPath: there is no file \"\"")]
    [InlineData(Quests, """{ "QuestId": 99, "StepFlowPath": "TargetRoleLevelUp" }""", "targetType: the server doesn't count TargetRoleLevelUp")]
    [InlineData(Quests, """{ "QuestId": 99, "StepFlowPath": "TargetKillMonster" }""", "monsterIDList: MonsterTable has no row 77")]
    [InlineData(Quests, """{ "QuestId": 99, "StepFlowPath": "TargetCollection" }""", "collectionIDList: CollectionTable has no row 77")]
    [InlineData(Quests, """{ "QuestId": 99, "StepFlowPath": "TargetEnterZone" }""", "zoneIDList: nothing there has the number 77")]
    [InlineData(Quests, """{ "QuestId": 99, "StepFlowPath": "TargetNpcFlow" }""", "npcId: NpcTable has no row 77")]
    public void Only_a_row_that_does_not_fit_is_left_out(string table, string row, string told)
    {
        // Counted with the intact source and before the output is caught, so that only the added
        // row can bring a message.
        var before = Count(table);
        // Names that begin with Target stand for no real file: FlowWith makes up a flow whose
        // targetType is that very name.
        ContentFiles.Source = name => name == table ? With(row, source(name)!) : name.StartsWith("Target") ? FlowWith(name) : source(name);
        using var said = new StringWriter();
        Console.SetError(said);

        // An equal count means that just the added row is missing. With UId 40 there twice, one of
        // the two still counts.
        Assert.Equal(before, Count(table));
        var line = Assert.Single(said.ToString().Split('\n', StringSplitOptions.RemoveEmptyEntries));
        Assert.StartsWith($"Left out: {table}, ", line);
        Assert.EndsWith(told, line);
    }

    [Fact]
    public void The_sample_content_fits()
    {
        // Tables that are read in static constructors would otherwise stay unread until something
        // touches them, and their messages would be missing below.
        foreach (var type in typeof(LocalServer).Assembly.GetTypes().Where(type => type.Name.EndsWith("Tables")))
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        using var server = new LocalServer(new());
        Assert.Empty(ContentTables.told.Keys);
    }

    [Fact]
    public void Without_the_scene_of_the_garden_the_others_are_there()
    {
        const string scenes = "SceneTable";
        // The number becomes a text, which spoils only the row with this BornId, that of scene
        // 104. Its neighbours 101 and 105 must still be there.
        ContentFiles.Source = name => name == scenes ? Text(new StreamReader(source(name)!).ReadToEnd().Replace("\"BornId\": 501", "\"BornId\": \"here\"")) : source(name);
        using var said = new StringWriter();
        Console.SetError(said);
        using var server = new LocalServer(new());
        Assert.Equal("Left out: SceneTable, Id 104, BornId: here is no number", said.ToString().TrimEnd());
        Assert.Equal((true, false, true), (server.SceneOf(101) != null, server.SceneOf(104) != null, server.SceneOf(105) != null));
    }

    static int Count(string table) => table switch
    {
        Zones => SceneTables.Gates(101).Count(),
        Monsters => SceneTables.Monsters(101).Count(),
        _ => QuestTables.Read().Count,
    };

    static Stream With(string row, Stream table)
    {
        // Cuts the closing bracket and a trailing comma, then adds the row: "[ {a}, ]" becomes "[
        // {a}, {row} ]". The table needs a row of its own, or the comma would follow the opening
        // bracket.
        var text = new StreamReader(table).ReadToEnd();
        return Text(text[..text.LastIndexOf(']')].TrimEnd().TrimEnd(',') + $", {row} ]");
    }

    /// <summary>A quest with one goal, which asks for what isn't there.</summary>
    static Stream FlowWith(string goal) => Text($$"""
        { "value": { "nodes": { "start": { "endTrans": "only" }, "only": { "is": "TaskStep", "stepId": 1, "targetCompleteEvaluators": [
          { "targetType": "{{goal}}", "sceneId": 101, "monsterIDList": [77], "collectionIDList": [77], "zoneIDList": [77], "npcId": 77 }] } } } }
        """);

    static Stream Text(string text) => new MemoryStream(Encoding.UTF8.GetBytes(text));
}
