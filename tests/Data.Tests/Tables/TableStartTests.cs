/*
 * Starts all tables through TableInitUtility and checks what is reachable afterwards: static
 * tables, container, script managers and logged errors. The constructor puts the compiled text
 * files in place and hands over the scripts object, a test adds the table files it needs, and
 * Start then loads everything and returns the errors logged meanwhile. Files must be added before
 * Start, and the state behind it is static, so the tests must not run beside others that use it.
 */
using Halvor;
using Halvor.Table;
using Halvor.Table.Compiler;
using Orvex;
using VeltEngine.Container;

namespace Data.Tests;

[Collection(nameof(TableFiles))]
public class TableStartTests
{
    readonly TableFiles files = new();
    readonly ScriptTables scripts = new();

    public TableStartTests()
    {
        foreach (var name in TextTable.Names)
            files.Add(name + TextTable.Suffix(name), TextTable.Compile(name));
        TableEnvironment.Scripts = scripts;
    }

    static string[] Start() => LoggedErrors.During(() => TableInitUtility.Instance.InitAsync());

    [Fact]
    public void Every_table_is_registered_loaded_and_shown_to_the_scripts()
    {
        var builder = new ContainerBuilder();
        TableInitUtility.RegisterTables(builder);
        using var container = builder.Build();
        files.Add("SceneTable", """[{ "Id": 7 }]""");

        Assert.Empty(Start());
        var scenes = SceneTableBase.GetTable(false);
        // The container hands out the very instances that the static accessors use, so rows loaded
        // by Start are seen through both.
        Assert.Same(scenes, container.Resolve<ZTable<int, SceneTableBase>>());
        Assert.Same(ZGlobalMgr<Global>.Instance, container.Resolve<Global>());
        Assert.Equal(7, scenes![7].Id);
        Assert.Equal(456, ZAllTable.Tables.Count);
        Assert.Equal(456, scripts.Managers.Count);
        Assert.Equal(1, scripts.Managers["EnvironmentResonanceTableMgr"].Columns["Name"]);
        Assert.Equal(5, scripts.Managers["EnvironmentResonanceTableMgr"].Columns["skill"]);
    }

    [Fact]
    public void Seasons_come_from_the_source_of_the_files()
    {
        files.SeasonId = 2;
        // Row 8 is given in the overlay of season 2 alone, so finding it shows that the season was
        // known before the tables were read.
        files.Add("SceneTable_Season2", """[{ "Id": 8 }]""", "Season2/");
        Start();
        Assert.Equal(2, TableInitUtility.Instance.SeasonId);
        Assert.True(SceneTableBase.Rows.ContainsKey(8));
    }

    [Fact]
    public void One_broken_file_leaves_the_others_alone()
    {
        files.Add("SceneTable.ctb", new byte[30]).Add("ZoneTable", """[{ "Id": 1 }]""");
        files["SceneTable.ctb"][8] = 200;
        // The damaged file logs one error that carries its name, while ZoneTable is loaded all the
        // same.
        Assert.Contains("SceneTable.ctb: ", Assert.Single(Start()));
        Assert.True(ZoneTableBase.Rows.ContainsKey(1));
    }

    [Fact]
    public void Texts_follow_the_language()
    {
        files.Add("SkillEffectTable", """[{ "Id": 1, "SkillAttrDes": [[5, 6]] }]""").Add("ReportTable", """[{ "Id": 1, "ReportScene": 1, "ReportCategoryDes": [2] }]""")
            .Add("GlobalTable", """{ "WeekText": [3], "UiEmoteTabsShow": [[4]] }""");
        Start();
        // These objects are kept across the change of language, so the second Read shows that
        // their cached texts were dropped, not that new rows were loaded.
        var (effect, report, global) = (SkillEffectTableBase.Rows[1], ReportTableBase.Rows[1], ZGlobalMgr<Global>.Instance);
        // The numbers in the JSON name the texts: 6 reads as en6 at first and as ja6 after the
        // switch.
        string[] Read() => [effect.SkillAttrDes[0][1], report.ReportScene, report.ReportCategoryDes[0], global.WeekText[0], global.UiEmoteTabsShow[0][0]];
        Assert.Equal(["en6", "en1", "en2", "en3", "en4"], Read());

        files.Language = "ja";
        // The scripts fail for a table in the middle; those after it are reset all the same.
        scripts.FailFor = "NpcTableMgr";
        Assert.Single(LoggedErrors.During(TableInitUtility.ResetTablesMLStringCache));
        Assert.Equal(["ja6", "ja1", "ja2", "ja3", "ja4"], Read());
        Assert.Equal(211, scripts.Cleared.Count);
        Assert.Equal(("AchievementDateTableMgr", "WorldBossStageTableMgr"), (scripts.Cleared[0], scripts.Cleared[^1]));
    }
}
