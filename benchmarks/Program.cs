/*
 * Finds the static methods marked with a Measure attribute and runs those whose name contains the
 * first argument, each in a new process of this program. Such a child is called with --one and a
 * name, and prints a row of the table through Run. Calls meant for FreshProcess are passed on
 * before the search. The children's exit codes are gathered, and one failure is enough to return
 * 1.
 */
using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using Benchmarks;

// Has to be a constant, as the list pattern below takes no variables.
const string one = "--one";

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is [FreshProcess.Argument, var holder, var action])
    return FreshProcess.Run(holder, action);

// Names must be unique: ToDictionary throws on a second one.
var measures = (
    from type in Assembly.GetExecutingAssembly().GetTypes()
    from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
    let name = method.GetCustomAttribute<MeasureAttribute>()?.Name
    where name != null
    orderby name
    select (name, method)).ToDictionary();
if (args is [one, var chosen])
    return Run(chosen, measures[chosen]);

Console.WriteLine("name\tours\tpeer\tratio\tallocated");
// Each in a process of its own: none pays for what another left behind.
var failed = 0;
foreach (var (name, method) in measures.Where(measure => measure.Key.Contains(args.FirstOrDefault() ?? "", StringComparison.OrdinalIgnoreCase)))
{
    var start = FreshProcess.ThisProgram(one, name);
    if (method.GetCustomAttribute<MeasureAttribute>()!.DropsDraws)
        start.Environment["GALLIUM_NOOP"] = "true";
    using var process = Process.Start(start)!;
    process.WaitForExit();
    failed |= process.ExitCode;
}
return failed == 0 ? 0 : 1;

static int Run(string name, MethodInfo method)
{
    // Held before the benchmark runs, so the row still arrives if that replaces Console.Out.
    var output = Console.Out;
    try
    {
        var r = (Result)method.Invoke(null, null)!;
        output.WriteLine($"{name}\t{r.Ours:0.##}\t{r.Peer:0.##}\t{r.Ours / r.Peer:0.00}\t{r.AllocatedPerOperation:0.##}");
        return 0;
    }
    catch (TargetInvocationException e)
    {
        // Invoke wraps what the method throws, so the inner exception is the one to show.
        Console.Error.WriteLine($"{name}\tfailed: {e.InnerException}");
        return 1;
    }
}
