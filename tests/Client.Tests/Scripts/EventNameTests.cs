/*
 * Compares the event names that the client's sources send with those that the scripts list and
 * listen to. It works on the text of the files, with regular expressions, and runs neither client
 * nor scripts. Names are gathered into sets, and each check subtracts or intersects sets and
 * expects nothing to remain.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Orvex;

namespace Client.Tests;

/// <summary>Nothing that the client tells its scripts may reach nobody without being marked so.</summary>
public sealed partial class EventNameTests
{
    /// <summary>Those are calls of the scripts rather than news.</summary>
    static readonly string[] requests = ["DISPATCH_EVENT", "DISPATCH_COROEVENT", "ON_CALL_VM_FUNC", "ON_OPEN_UI", "ON_CLOSE_UI", "UI_UPDATE_CAMERA_STATE"];

    /// <summary>
    /// Three folders above this source file, whose path is fixed when it is compiled. The sources
    /// must therefore still be where they were built.
    /// </summary>
    static readonly string root = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(FileOfThis())!, "../../.."));

    [Fact]
    public void All_events_of_the_client_are_listed_and_heard_or_marked_as_awaited()
    {
        // What stands before the marker is the table of heard names, and what follows it that of
        // awaited ones.
        var list = File.ReadAllText(Path.Combine(root, "content/lua/utility/event_names.lua")).Split("Names.awaited = ");
        var (heard, awaited) = (NamesIn(list[0]), NamesIn(list[1]));
        var sent = Sources("*.cs").Where(file => !Path.GetRelativePath(root, file).StartsWith("tests")).SelectMany(SentIn).ToHashSet();
        // Guards against a pattern that no longer matches: with nothing found, the checks on sent
        // names would pass without testing anything.
        Assert.True(sent.Count > 40, $"only {sent.Count} events were found");
        AssertNone(sent.Except(heard).Except(awaited).Except(requests));

        var listened = Sources("*.lua").SelectMany(file => Listener().Matches(File.ReadAllText(file))).Select(match => match.Groups[1].Value).ToHashSet();
        // A name listed as heard needs a listener, and an awaited one must have none. Once a
        // script listens to an awaited name, the name has to move to the first table.
        AssertNone(heard.Except(listened));
        AssertNone(awaited.Intersect(listened));
    }

    static void AssertNone(IEnumerable<string> names)
    {
        // The leftover names become the message of the failure.
        var all = string.Join(' ', names);
        Assert.True(all.Length == 0, all);
    }

    static HashSet<string> NamesIn(string table) => [.. Entry().Matches(table).Select(match => match.Groups[1].Value)];

    /// <summary>The name stands in the call, in a constant of the file, or in the list of such names.</summary>
    static IEnumerable<string> SentIn(string file)
    {
        var source = File.ReadAllText(file);
        foreach (Match call in Call().Matches(source))
        {
            // The first argument as written. It may hold several texts, as in isOn ? "SHOWN" :
            // "HIDDEN", and then each of them counts.
            var name = call.Groups[1].Value;
            foreach (Match text in Text().Matches(name))
                yield return text.Groups[1].Value;
            // The value is read from the compiled class, because the constant's own name need not
            // equal the event's.
            if (name.StartsWith("LuaEventDefine."))
                yield return (string)typeof(LuaEventDefine).GetField(name["LuaEventDefine.".Length..], BindingFlags.Public | BindingFlags.Static)!.GetValue(null)!;
            else if (Regex.Match(source, $@"\b{Regex.Escape(name)} = ""([^""]+)""") is { Success: true } constant)
                yield return constant.Groups[1].Value;
        }
    }

    /// <summary>
    /// Build output is left out, since generated or copied sources there would be counted as well.
    /// </summary>
    static IEnumerable<string> Sources(string pattern) =>
        Directory.EnumerateDirectories(root).Where(folder => Path.GetFileName(folder) is not ("built" or ".git"))
            .SelectMany(folder => Directory.EnumerateFiles(folder, pattern, SearchOption.AllDirectories))
            .Where(file => !file.Contains("/obj/") && !file.Contains("/bin/"));

    static string FileOfThis([CallerFilePath] string file = "") => file;

    [GeneratedRegex(@"^ {4}(\w+) = """, RegexOptions.Multiline)]
    private static partial Regex Entry();

    /// <summary>
    /// The general name Send counts only if a quoted name in capitals follows directly, which keeps
    /// other methods called Send out. The group takes the argument up to the first comma, semicolon
    /// or closing bracket.
    /// </summary>
    [GeneratedRegex(@"\b(?:SendEventToLua|CallLuaBridge\.SendEvent|DispatchEvent|DispatchCoroEvent|Send(?=\(""[A-Z_]+""))(?:<[^>]*>)?\(\s*([^,;)]+)")]
    private static partial Regex Call();

    [GeneratedRegex(@"""([^""]+)""")]
    private static partial Regex Text();

    [GeneratedRegex(@"(?:Add|On|on)\(""(\w+)""")]
    private static partial Regex Listener();
}
