using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using Orvex.ZGame;

namespace Client.Tests;

/// <summary>Stands for the game's systems: notes what scripts ask of them and answers as the test says.</summary>
public class Systems : DispatchProxy
{
    Dictionary<string, object?> answers = null!;
    ConcurrentQueue<string> calls = null!;

    /// <param name="answers">by the name of the member; others are the default of their type</param>
    public static object Create(Type system, Dictionary<string, object?> answers, ConcurrentQueue<string> calls)
    {
        var made = (Systems)Create(system, typeof(Systems));
        (made.answers, made.calls) = (answers, calls);
        return made;
    }

    protected override object? Invoke(MethodInfo? method, object?[]? arguments)
    {
        var name = method!.Name;
        if (name.StartsWith("get_", StringComparison.Ordinal))
            name = name[4..];
        else
            calls.Enqueue($"{name.Replace("set_", "")}({string.Join(", ", arguments!.Select(a => a is ZEntity { IsPlayer: true } ? "player" : Convert.ToString(a, CultureInfo.InvariantCulture)))})");
        if (answers.TryGetValue(name, out var answer))
            return answer is Exception e ? throw e : answer;
        return method.ReturnType.IsValueType && method.ReturnType != typeof(void) ? Activator.CreateInstance(method.ReturnType) : null;
    }
}
