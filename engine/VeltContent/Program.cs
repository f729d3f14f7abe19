/*
 * Runs one of two commands, "walk" or "build", and turns the outcome into an exit code: 0 for
 * success, 1 for faults in the content, 2 for a wrong call. Both commands run inside Try, which
 * prints content faults as build messages.
 */
using System.Text;
using VeltContent;
using VeltContent.Store;
using VeltEngine;

// Messages have the form that build tools show as errors of the file.
if (args is ["walk", var from, var to, .. var more] && more is [] or ["--store", _])
    return Try(() => new WalkBuild(from, new(more.ElementAtOrDefault(1))).Run(to));
// Options come in pairs, so the length must be even and each even place must hold a known name.
if (args is not ["build", var content, var output, .. var options] || options.Length % 2 != 0 || options.Where((_, i) => i % 2 == 0).Any(o => o is not ("--code" or "--data" or "--assets" or "--only" or "--store" or "--last")))
{
    Console.Error.WriteLine("usage: VeltContent build <content folder> <program folder> [--code <folder with the program's assemblies>] [--data <folder with further data files>] [--assets <folder with further assets>] [--only <start of path;...>] [--store <folder that keeps results>] [--last <file with what only the next build can use>]");
    Console.Error.WriteLine("       VeltContent walk <content folder> <folder for the walk grids> [--store <folder that keeps results>]");
    return 2;
}
return Try(() =>
{
    // Two builds into one folder would mix their files. The turn ends with the process.
    using var turn = new Mutex(false, $"VeltContent {Hash128.Compute(Encoding.UTF8.GetBytes(Path.GetFullPath(output)))}");
    try
    {
        // Waits without limit. If the other process ended without giving up its turn, the
        // exception still leaves this one as the owner.
        turn.WaitOne();
    }
    catch (AbandonedMutexException)
    {
        // The other one was broken off.
    }
    var store = new ContentStore(Option("--store"));
    // Stays like this without "--code"; "--last" is only read together with it.
    var last = new LastBuild(null, "");
    if (Option("--code") is { } assemblies)
    {
        CodeFolder.Use(assemblies);
        last = new(Option("--last"), CodeFolder.StampIn(assemblies, store));
    }
    new ContentBuild(content, output) { FurtherData = Option("--data"), FurtherAssets = Option("--assets"), Only = Option("--only")?.Split(';'), Store = store, Last = last }.Run();
});

static int Try(Action build)
{
    try
    {
        build();
        return 0;
    }
    catch (AggregateException all) when (all.InnerExceptions.All(e => e is ContentException))
    {
        // Reached only if all inner exceptions are content faults; with any other among them the
        // whole exception passes through.
        foreach (ContentException e in all.InnerExceptions)
            Console.Error.WriteLine(e.ToBuildMessage());
        return 1;
    }
    catch (ContentException e)
    {
        Console.Error.WriteLine(e.ToBuildMessage());
        return 1;
    }
}

// The value is what follows the name; if a name is given twice, the first counts.
string? Option(string name) => Array.IndexOf(options, name) is var i and >= 0 ? options[i + 1] : null;
