/*
 * Checks engine services that are reached through static members: random numbers, layers, the
 * console, opening of addresses, system figures and loading of code packages. The generator's
 * state and the console's listeners are shared by the whole process, so the tests that touch them
 * put them back.
 */
namespace VeltEngine.Tests;

public class StaticsTests
{
    [Fact]
    public void Random_numbers_repeat_from_a_saved_state_and_stay_in_range()
    {
        var before = EngineRandom.State;
        EngineRandom.InitState(42);
        var first = Enumerable.Range(0, 1000).Select(_ => EngineRandom.Range(-3, 4)).ToArray();
        EngineRandom.InitState(42);
        Assert.Equal(first, Enumerable.Range(0, 1000).Select(_ => EngineRandom.Range(-3, 4)));
        // The upper bound of whole numbers is exclusive: Range(-3, 4) gives seven values, and 1000
        // draws are plenty to meet each one.
        Assert.Equal([-3, -2, -1, 0, 1, 2, 3], first.Distinct().Order());
        Assert.Equal(0.5, Enumerable.Range(0, 10_000).Average(_ => EngineRandom.Range(0f, 1f)), 0.02);
        // The width of this range is 2^32 - 1, which overflows an int if it is computed as max -
        // min.
        Assert.InRange(EngineRandom.Range(int.MinValue, int.MaxValue), int.MinValue, int.MaxValue - 1);
        EngineRandom.State = before;
    }

    [Fact]
    public void Layers_have_the_names_of_the_project()
    {
        Assert.Equal((0, 5, -1, "Player"), (LayerMask.NameToLayer("Default"), LayerMask.NameToLayer("UI"), LayerMask.NameToLayer("none"), LayerMask.LayerToName(12)));
        // An unknown name must add no bit. NameToLayer gives -1 for it, and 1 << -1 would set bit
        // 31 in C#; the right result is 4096 + 1 = 4097.
        Assert.Equal(1 << 12 | 1, LayerMask.GetMask("Player", "none", "Default"));
    }

    [Fact]
    public void Listener_of_the_console_hears_the_stack_and_may_write_itself()
    {
        var heard = new List<(LogKind, string, string)>();
        void Listen(LogKind kind, string message, string stack)
        {
            heard.Add((kind, message, stack));
            // Writing from within a listener must not call the listener again, or this would never
            // end; heard therefore holds just the two outer messages.
            EngineConsole.Log("heard");
        }
        Application.LogReceivedThreaded += Listen;
        EngineConsole.LogWarning("with");
        EngineConsole.Write(LogKind.Log, false, "without");
        Application.LogReceivedThreaded -= Listen;

        Assert.Equal([(LogKind.Warning, "with"), (LogKind.Log, "without")], heard.Select(entry => (entry.Item1, entry.Item2)));
        Assert.Contains(nameof(Listener_of_the_console_hears_the_stack_and_may_write_itself), heard[0].Item3);
        Assert.Empty(heard[1].Item3);
    }

    [Theory]
    [InlineData("https://example.org/a b", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/bin/sh", false)]
    public void Only_web_pages_are_opened(string url, bool opened)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        Application.OpenUrl(url);
        Assert.Equal(opened, EngineHost.OpenedUrls.Contains(url));
    }

    [Fact]
    public void System_tells_its_memory_and_missing_code_is_a_failure()
    {
        Assert.InRange(MemoryWatch.FreeShare(), 0.0001, 1);
        Assert.True(SystemInfo.SystemMemoryMb > 100);
        Assert.NotEmpty(SystemInfo.ProcessorName);
        // Zero means success. The two calls below must return another number rather than throw,
        // for an unknown name and for bytes that are no assembly.
        Assert.Equal(0, CodePackages.LoadBuiltIn("Tiderun"));
        Assert.NotEqual(0, CodePackages.LoadBuiltIn("No.Such.Package"));
        Assert.NotEqual(0, CodePackages.LoadPatched([1, 2, 3], []));
    }
}
