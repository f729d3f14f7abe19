using System.Globalization;
using System.Reflection;
using Benchmarks;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is [FreshProcess.Argument, var holder, var action])
    return FreshProcess.Run(holder, action);

var filter = args.FirstOrDefault() ?? "";
var measures =
    from type in Assembly.GetExecutingAssembly().GetTypes()
    from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
    let name = method.GetCustomAttribute<MeasureAttribute>()?.Name
    where name != null && name.Contains(filter, StringComparison.OrdinalIgnoreCase)
    orderby name
    select (name, method);

Console.WriteLine("name\tours\tpeer\tratio\tallocated");
var failed = 0;
foreach (var (name, method) in measures)
{
    try
    {
        var r = (Result)method.Invoke(null, null)!;
        Console.WriteLine($"{name}\t{r.Ours:0.##}\t{r.Peer:0.##}\t{r.Ours / r.Peer:0.00}\t{r.AllocatedPerOperation:0.##}");
    }
    catch (TargetInvocationException e)
    {
        failed++;
        Console.Error.WriteLine($"{name}\tfailed: {e.InnerException}");
    }
}
return failed == 0 ? 0 : 1;
