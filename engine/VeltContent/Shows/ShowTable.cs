/*
 * Gathers the files of all ShowSource entries and lets a class from the program's own assemblies
 * turn them into one asset. That class is found by name and calls back Check for members it reads,
 * which tests ids against the tables, sounds against the banks, and asks the build for the assets
 * named. The lists for these tests are made when first needed and then kept.
 */
using System.Text.Json;
using VeltContent.Bundles;
using VeltContent.Sources;
using VeltEngine;

namespace VeltContent.Shows;

/// <summary>What skills, buffs, bullets and clips show, all in one file.</summary>
/// <param name="tables">the folder of the tables that list skills, buffs and bullets</param>
/// <param name="banks">the folder of the sounds</param>
/// <param name="logic">the file that tells what skills, buffs and bullets do</param>
sealed class ShowTable(string tables, string banks, string logic) : ContentSource(Name, Name)
{
    const string Name = "bin/datas/show_data", Reader = "Orvex.ZGame.ShowText";

    /// <summary>
    /// From the member that holds an id to the table that must have it.
    /// </summary>
    static readonly Dictionary<string, string> Tables = new() { ["skill"] = "SkillEffectTable", ["buff"] = "BuffTable", ["bullet"] = "BulletTable" };

    readonly Dictionary<string, HashSet<long>> known = [];

    public override IEnumerable<(string, AssetKind)> Assets => [(Name, AssetKind.Text)];

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        var files = build.All<ShowSource>().Select(show => (show.File, System.IO.File.ReadAllBytes(build.Use(show.File)))).ToArray();
        // A build of few assets may lack the program's classes.
        var reader = CodeFolder.Assemblies.Select(assembly => assembly.GetType(Reader)).FirstOrDefault(type => type != null);
        // Without the class an empty result is only right if there are no shows to lose.
        if (reader == null)
            return files.Length == 0 ? [] : throw new ContentException(files[0].File, $"there is no class {Reader}");
        // Bound by name and signature at run time: a change to that Build method's parameters is
        // not noticed until here.
        var read = reader.GetMethod("Build")!.CreateDelegate<Func<IEnumerable<(string, byte[])>, JsonSerializerOptions, Action<string, object>, byte[]>>();
        // Lazy, so the banks are not read unless a show names a sound.
        var events = new Lazy<HashSet<string>>(() => Events(build));
        var idle = new Lazy<HashSet<long>>(() => IdleBuffs(build));
        try
        {
            return [new(Name, AssetKind.Text, read(files, RecordSource.Settings, Check))];
        }
        catch (JsonException e)
        {
            // LineNumber counts from zero, so 4 is shown as 5.
            throw new ContentException($"{e.Path}({e.LineNumber + 1})", e.Message);
        }

        void Check(string member, object value)
        {
            // Ids must arrive as a boxed long; the cast fails for a boxed int.
            if (Tables.TryGetValue(member, out var table))
            {
                if (!IdsOf(table, build).Contains((long)value))
                    throw new FormatException($"{table} has no {value}");
                // The buff is in its table, but it is for clients only and the logic file has no
                // entry for it.
                if (member == "buff" && idle.Value.Contains((long)value))
                    throw new FormatException($"nothing begins this show: {Path.GetFileName(logic)} has no buff {value}");
            }
            else if (value is string { Length: > 0 } text)
            {
                // Empty texts do not get here, so such a member may be left blank.
                if (member is "eventName" or "SoundFx" && !events.Value.Contains(text))
                    throw new FormatException($"there is no sound {text}");
                if (member == "clip")
                    build.Need(text, typeof(AnimationClip));
                // The exception for "curvePath" belongs only to the test of the ending, which
                // ignores case: "hitpath" and "HitPath" both count as addresses.
                if (member is "template" or "OnStopEffect" or "changeTextureAddr" || member.EndsWith("Path", StringComparison.OrdinalIgnoreCase) && member != "curvePath")
                    build.Need(text, typeof(VeltObject));
            }
        }
    }

    HashSet<long> IdsOf(string table, SourceView build)
    {
        // Each table is parsed once for its ids, however many shows refer to it.
        if (!known.TryGetValue(table, out var ids))
            known.Add(table, ids = [.. Rows(table, build).Select(IdOf)]);
        return ids;
    }

    /// <summary>Buffs that only clients know, and that do nothing there.</summary>
    HashSet<long> IdleBuffs(SourceView build)
    {
        var busy = ContentJson.Parse(build.Use(logic)).GetProperty("value").GetProperty("buffs");
        // A row without "IsClientBuff" counts as not for clients. The logic file has ids as
        // property names, so 17 is looked up as "17".
        return [.. Rows(Tables["buff"], build).Where(row => row.TryGetProperty("IsClientBuff", out var isClient) && isClient.GetBoolean()).Select(IdOf).Where(id => !busy.TryGetProperty($"{id}", out _))];
    }

    IEnumerable<JsonElement> Rows(string table, SourceView build) => ContentJson.Parse(build.Use(Path.Combine(tables, table + ".json"))).EnumerateArray();

    static long IdOf(JsonElement row) => row.GetProperty("Id").GetInt64();

    /// <summary>
    /// Sound names are the property names under "events", from all banks directly in the folder; a
    /// name in two banks counts once.
    /// </summary>
    HashSet<string> Events(SourceView build) =>
        [.. Directory.GetFiles(banks, "*.sound.json").SelectMany(bank => ContentJson.Parse(build.Use(bank)).GetProperty("events").EnumerateObject()).Select(sound => sound.Name)];
}
