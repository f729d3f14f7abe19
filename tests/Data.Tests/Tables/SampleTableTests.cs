using System.Text.Json;
using Halvor;
using Halvor.Table;
using Halvor.Table.Compiler;
using Orvex;

namespace Data.Tests;

/// <summary>The tables that the program is built with name nothing that is not there.</summary>
[Collection(nameof(TableFiles))]
public sealed class SampleTableTests : IDisposable
{
    static readonly string folder = PackedContent.PathOfProgram("content/tables/");

    readonly SceneConfigMgr scenes = new();
    readonly ProfessionConfigMgr professions = new();

    public SampleTableTests()
    {
        var files = new TableFiles();
        var ofScenes = Directory.GetDirectories(folder + "LevelEntities").SelectMany(scene => TextTable.Schema.SceneTables.Select(name => $"LevelEntities/{Path.GetFileName(scene)}/{name}"));
        foreach (var name in TextTable.Names.Concat(ofScenes))
            files.Add(name + TextTable.Suffix(Path.GetFileName(name)), TextTable.Compile(Path.GetFileName(name), File.Exists($"{folder}{name}.json") ? File.ReadAllText($"{folder}{name}.json") : null));
        scenes.Init();
    }

    public void Dispose() => scenes.UnInit();

    /// <summary>Where one is missing, a button would be empty.</summary>
    [Fact]
    public void Every_language_has_all_texts()
    {
        var languages = Directory.GetFiles(PackedContent.PathOfProgram("content/texts/"), "*.json").Select(file => JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file))!.Keys.Order()).ToList();
        Assert.All(languages, texts => Assert.Equal(languages[0], texts));
    }

    [Fact]
    public void Every_scene_has_its_content_and_everybody_in_it_a_model() => Assert.Empty(LoggedErrors.During(() =>
    {
        TableInitUtility.Instance.InitAsync();
        professions.InitAsync();
        scenes.InitAsync();
        var (global, models) = (ZGlobalMgr<Global>.Instance, ModelTableBase.Rows);
        Assert.True(SceneTableBase.Rows.ContainsKey(global.BornMap));
        Assert.All([global.MaleModelId, global.FemaleModelId, global.DummyId], id => Assert.Contains(id, models.Keys));
        foreach (var (id, scene) in SceneTableBase.Rows)
        {
            Assert.True(SceneResourceTableBase.Rows.TryGetValue(scene.SceneResourceId, out var resource));
            Assert.True(File.Exists(PackedContent.PathOfProgram($"content/assets/{resource.SceneFile}.scene.json")));
            scenes.LoadSceneTableCs(id);
            if (scenes.TryGetEntityTableBySceneId(id, out var entities))
                Assert.All(entities.Values.Where(entity => entity is not ZoneConfig), entity => Assert.Contains(entity.ModelId, models.Keys));
        }
        Assert.All(ProfessionSystemTableBase.Rows.Values.Select(row => row.ProfessionId), id => Assert.True(professions.TryGetWeaponParamsById(id, 0, out _)));
    }));
}
