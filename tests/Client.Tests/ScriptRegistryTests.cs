using System.Diagnostics;
using System.Reflection;
using Orvex;
using VeltEngine.Lua;
using Xunit.Abstractions;

namespace Client.Tests;

public sealed class ScriptRegistryTests(ITestOutputHelper output)
{
    [Fact]
    public void Scripts_get_every_registered_type_that_exists()
    {
        // The updater has loaded all code packages before scripts start. The server has messages of the same names.
        foreach (var file in Directory.EnumerateFiles(AppContext.BaseDirectory, "*.dll"))
            if (Path.GetFileName(file) is var name && !name.StartsWith("System.", StringComparison.Ordinal) && name != "VexorServer.dll" && IsManaged(file))
                Assembly.Load(AssemblyName.GetAssemblyName(file));

        using var state = new LuaState(_ => null);
        var start = Stopwatch.GetTimestamp();
        ZLuaBinder.onBind(state);
        var time = Stopwatch.GetElapsedTime(start);
        var registry = ZLuaBinder.Registry!;
        output.WriteLine($"{registry.Registered} types and delegates registered in {time.TotalMilliseconds:0} ms; {registry.Missing.Count} do not exist yet:");
        foreach (var module in registry.Missing.GroupBy(name => name[..Math.Max(0, name.LastIndexOf('.'))], name => name[(name.LastIndexOf('.') + 1)..]))
            output.WriteLine($"  {module.Key}: {string.Join(' ', module)}");
        Assert.DoesNotContain("DAraz.ZDebug", registry.Missing);
        Assert.DoesNotContain("System.Action_int_bool", registry.Missing);
    }

    static bool IsManaged(string file)
    {
        using var stream = File.OpenRead(file);
        using var reader = new System.Reflection.PortableExecutable.PEReader(stream);
        return reader.HasMetadata;
    }
}
