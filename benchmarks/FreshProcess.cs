/*
 * Compares two actions by running each in new processes of this same program. Compare calls Start
 * in the parent, which passes the names of type and method behind Argument; Run is the child's
 * side, which finds the method by these names and times it. The two sides agree only on that order
 * and on one printed line, microseconds before bytes with a tab between, so they must change
 * together.
 */
using System.Diagnostics;
using System.Globalization;
using System.Reflection;

namespace Benchmarks;

/// <summary>Times work that a program does once, while nothing is loaded or compiled yet: each round is a process of its own.</summary>
static class FreshProcess
{
    public const string Argument = "--fresh";

    /// <summary>Both actions must be static methods without parameters.</summary>
    public static Result Compare(Action ours, Action peer, int operations, int rounds = 9)
    {
        // The best round counts, since disturbances only add time.
        double bestOurs = double.MaxValue, bestPeer = double.MaxValue, allocated = double.MaxValue;
        for (var round = 0; round < rounds; round++)
        {
            var (time, bytes) = Start(ours.Method);
            bestOurs = Math.Min(bestOurs, time);
            allocated = Math.Min(allocated, bytes);
            bestPeer = Math.Min(bestPeer, Start(peer.Method).Time);
        }
        return new(bestOurs, bestPeer, allocated / operations);
    }

    static (double Time, double Bytes) Start(MethodInfo method)
    {
        var start = ThisProgram(Argument, method.DeclaringType!.FullName!, method.Name);
        start.RedirectStandardOutput = true;
        using var process = Process.Start(start)!;
        // Read before waiting: a child that fills the pipe would otherwise never end.
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        if (process.ExitCode != 0)
            throw new InvalidOperationException($"{method.Name} ended with {process.ExitCode}: {output}");
        // The measured method must print nothing itself, as its text would land among the numbers.
        var numbers = output.Split('\t').Select(n => double.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        return (numbers[0], numbers[1]);
    }

    /// <summary>
    /// Under the dotnet host the process path is the host's own, which needs the assembly as its
    /// first argument.
    /// </summary>
    public static ProcessStartInfo ThisProgram(params IEnumerable<string> arguments) =>
        Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet"
            ? new(Environment.ProcessPath!, [Assembly.GetExecutingAssembly().Location, .. arguments])
            : new(Environment.ProcessPath!, arguments);

    /// <summary>The other side: runs one action and prints microseconds and allocated bytes.</summary>
    public static int Run(string type, string method)
    {
        // Finding the method comes before the clock starts, compiling it falls within the time. A
        // bare type name is looked up in this assembly and the core library.
        var action = Type.GetType(type)!.GetMethod(method, BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)!.CreateDelegate<Action>();
        var before = GC.GetTotalAllocatedBytes(true);
        var start = Stopwatch.GetTimestamp();
        action();
        var time = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
        Console.Write($"{time}\t{GC.GetTotalAllocatedBytes(true) - before}");
        return 0;
    }
}
